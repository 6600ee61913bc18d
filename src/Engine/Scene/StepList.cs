namespace Engine.Scene;

/// <summary>The running components, by the steps that their types override, in the order in which they were switched on.</summary>
internal sealed class StepList
{
    private static readonly System.Collections.Concurrent.ConcurrentDictionary<Type, Hooks> HooksOfType = new();

    private readonly Lane _start = new();
    private readonly Lane _fixed = new();
    private readonly Lane _frame = new();
    private readonly Lane _late = new();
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
    private sealed class Lane
    {
        private readonly List<Component?> _components = [];
        private readonly Dictionary<Component, int> _places = [];

        public bool IsEmpty => _places.Count == 0;

        public void Add(Component component)
        {
            _places[component] = _components.Count;
            _components.Add(component);
        }

        public void Remove(Component component)
        {
            if (_places.Remove(component, out var place))
                _components[place] = null;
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
            if (_places.Count == _components.Count)
                return;
            var kept = 0;
            for (var i = 0; i < _components.Count; i++)
            {
                if (_components[i] is not { } component)
                    continue;
                _places[component] = kept;
                _components[kept++] = component;
            }
            _components.RemoveRange(kept, _components.Count - kept);
        }
    }
}
