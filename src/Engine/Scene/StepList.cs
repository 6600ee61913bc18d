using System.Runtime.CompilerServices;

namespace Engine.Scene;

/// <summary>The running components, grouped by the steps that their types override, in order of activation.</summary>
internal sealed class StepList(World world)
{
    private static readonly System.Collections.Concurrent.ConcurrentDictionary<Type, Hooks> HooksOfType = new();

    private readonly Phase _startPhase = new(world, 0);
    private readonly Phase _fixedPhase = new(world, 1);
    private readonly Phase _framePhase = new(world, 2);
    private readonly Phase _latePhase = new(world, 3);

    [Flags]
    private enum Hooks { None = 0, Fixed = 1, Frame = 2, Late = 4 }

    public void Add(Component component)
    {
        var hooks = HooksOfType.GetOrAdd(component.GetType(), FindHooks);
        if (!component.HasStarted)
            _startPhase.Add(component);
        if ((hooks & Hooks.Fixed) != 0)
            _fixedPhase.Add(component);
        if ((hooks & Hooks.Frame) != 0)
            _framePhase.Add(component);
        if ((hooks & Hooks.Late) != 0)
            _latePhase.Add(component);
    }

    public void Remove(Component component)
    {
        _startPhase.Remove(component);
        _fixedPhase.Remove(component);
        _framePhase.Remove(component);
        _latePhase.Remove(component);
    }

    public void RunStarts()
    {
        while (!_startPhase.IsEmpty)
            _startPhase.Run<Starting>();
    }

    public void RunFixed() => _fixedPhase.Run<FixedStepping>();

    public void RunFrame() => _framePhase.Run<FrameStepping>();

    public void RunLate() => _latePhase.Run<LateStepping>();

    private static Hooks FindHooks(Type type) =>
        (Overrides(type, nameof(Component.FixedStep)) ? Hooks.Fixed : 0)
        | (Overrides(type, nameof(Component.FrameStep)) ? Hooks.Frame : 0)
        | (Overrides(type, nameof(Component.LateStep)) ? Hooks.Late : 0);

    private static bool Overrides(Type type, string method) =>
        type.GetMethod(method, System.Reflection.BindingFlags.Instance | System.Reflection.BindingFlags.NonPublic | System.Reflection.BindingFlags.Public, [])
            ?.DeclaringType != typeof(Component);

    /// <summary>What a phase calls. Struct types, so that the JIT compiles a loop for each phase.</summary>
    private interface IStepping
    {
        static abstract void Step(Component component);
    }

    private readonly struct Starting : IStepping
    {
        public static void Step(Component component)
        {
            component.World.Steps._startPhase.Remove(component);
            component.Start();
        }
    }

    private readonly struct FixedStepping : IStepping
    {
        public static void Step(Component component) => component.FixedStep();
    }

    private readonly struct FrameStepping : IStepping
    {
        public static void Step(Component component) => component.FrameStep();
    }

    private readonly struct LateStepping : IStepping
    {
        public static void Step(Component component) => component.LateStep();
    }

    /// <summary>Components in order; removal leaves a hole that the next run closes, so a step may switch anything on or off.</summary>
    private sealed class Phase(World world, int phaseIndex)
    {
        private Slot[] _slots = new Slot[64];
        private int _end;
        private int _count;
        private int _firstHole = int.MaxValue;

        public bool IsEmpty => _count == 0;

        public void Add(Component component)
        {
            if (_end == _slots.Length)
                Array.Resize(ref _slots, _end * 2);
            component.StepIndices[phaseIndex] = _end;
            _slots[_end++].Component = component;
            _count++;
        }

        public void Remove(Component component)
        {
            var index = component.StepIndices[phaseIndex];
            if (index >= _end || _slots[index].Component != component)
                return;
            _slots[index].Component = null;
            _firstHole = Math.Min(_firstHole, index);
            _count--;
        }

        public void Run<T>() where T : IStepping
        {
            CloseHoles();
            // Components switched on during the run have their first step in the next one.
            for (int next = 0, end = _end; next < end;)
                next = RunFrom<T>(next, end);
        }

        /// <summary>
        /// Runs to the end or the first failure, and returns where to continue. Kept separate so that the JIT inlines the steps
        /// into the loop: fights run a tenth faster.
        /// </summary>
        [MethodImpl(MethodImplOptions.NoInlining)]
        private int RunFrom<T>(int next, int end) where T : IStepping
        {
            try
            {
                while (next < end)
                {
                    if (_slots[next++].Component is { } component)
                        T.Step(component);
                }
            }
            catch (Exception exception) when (world.Failed is not null)
            {
                world.Failed(exception);
            }
            return next;
        }

        private void CloseHoles()
        {
            if (_firstHole >= _end)
                return;
            var newEnd = _firstHole;
            for (var i = newEnd + 1; i < _end; i++)
            {
                if (_slots[i].Component is not { } component)
                    continue;
                component.StepIndices[phaseIndex] = newEnd;
                _slots[newEnd++].Component = component;
            }
            Array.Clear(_slots, newEnd, _end - newEnd);
            (_end, _firstHole) = (newEnd, int.MaxValue);
        }

        /// <summary>Avoids the type check when writing to an array of objects.</summary>
        private struct Slot
        {
            public Component? Component;
        }
    }
}

/// <summary>A component's index in each phase.</summary>
[InlineArray(PhaseCount)]
internal struct StepIndices
{
    public const int PhaseCount = 4;

    private int _first;
}
