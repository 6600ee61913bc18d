namespace Engine.Scene;

/// <summary>The running components, by the steps that their types override, in the order in which they were switched on.</summary>
internal sealed class StepList
{
    private static readonly System.Collections.Concurrent.ConcurrentDictionary<Type, Hooks> HooksOfType = new();

    private readonly Lane _start = new(0);
    private readonly Lane _fixed = new(1);
    private readonly Lane _frame = new(2);
    private readonly Lane _late = new(3);
    private readonly Action<Component> _startOnce;

    public StepList() => _startOnce = component =>
    {
        _start.Remove(component);
        component.Start();
    };

    [Flags]
    private enum Hooks { None = 0, Fixed = 1, Frame = 2, Late = 4 }

    public void Add(Component component)
    {
        var hooks = HooksOfType.GetOrAdd(component.GetType(), FindHooks);
        if (!component.HasStarted)
            _start.Add(component);
        if ((hooks & Hooks.Fixed) != 0)
            _fixed.Add(component);
        if ((hooks & Hooks.Frame) != 0)
            _frame.Add(component);
        if ((hooks & Hooks.Late) != 0)
            _late.Add(component);
    }

    public void Remove(Component component)
    {
        var hooks = HooksOfType.GetOrAdd(component.GetType(), FindHooks);
        if (!component.HasStarted)
            _start.Remove(component);
        if ((hooks & Hooks.Fixed) != 0)
            _fixed.Remove(component);
        if ((hooks & Hooks.Frame) != 0)
            _frame.Remove(component);
        if ((hooks & Hooks.Late) != 0)
            _late.Remove(component);
    }

    public void RunStarts()
    {
        while (!_start.IsEmpty)
            _start.Run(_startOnce);
    }

    public void RunFixed() => _fixed.Run(static component => component.FixedStep());

    public void RunFrame() => _frame.Run(static component => component.FrameStep());

    public void RunLate() => _late.Run(static component => component.LateStep());

    private static Hooks FindHooks(Type type) =>
        (Overrides(type, nameof(Component.FixedStep)) ? Hooks.Fixed : 0)
        | (Overrides(type, nameof(Component.FrameStep)) ? Hooks.Frame : 0)
        | (Overrides(type, nameof(Component.LateStep)) ? Hooks.Late : 0);

    private static bool Overrides(Type type, string method) =>
        type.GetMethod(method, System.Reflection.BindingFlags.Instance | System.Reflection.BindingFlags.NonPublic | System.Reflection.BindingFlags.Public, [])
            ?.DeclaringType != typeof(Component);

    /// <summary>Components in order; removal leaves a hole that the next run closes, so a step may switch anything on or off.</summary>
    private sealed class Lane(int number)
    {
        private readonly List<Component?> _components = [];
        private int _count;

        public bool IsEmpty => _count == 0;

        public void Add(Component component)
        {
            component.StepPlaces[number] = _components.Count;
            _components.Add(component);
            _count++;
        }

        public void Remove(Component component)
        {
            var place = component.StepPlaces[number];
            if (place >= _components.Count || _components[place] != component)
                return;
            _components[place] = null;
            _count--;
        }

        public void Run(Action<Component> step)
        {
            CloseHoles();
            // Components switched on during the run have their first step in the next one.
            var count = _components.Count;
            for (var i = 0; i < count && i < _components.Count; i++)
            {
                if (_components[i] is not { } component)
                    continue;
                try { step(component); }
                catch (Exception exception) { Log.Error("[Scene] " + exception); }
            }
        }

        private void CloseHoles()
        {
            if (_count == _components.Count)
                return;
            var kept = 0;
            for (var i = 0; i < _components.Count; i++)
            {
                if (_components[i] is not { } component)
                    continue;
                if (kept != i)
                {
                    component.StepPlaces[number] = kept;
                    _components[kept] = component;
                }
                kept++;
            }
            _components.RemoveRange(kept, _components.Count - kept);
        }
    }
}

/// <summary>Where a component stands in each lane of steps.</summary>
[System.Runtime.CompilerServices.InlineArray(Lanes)]
internal struct StepPlaces
{
    public const int Lanes = 4;

    private int _first;
}
