using System.Runtime.ExceptionServices;

namespace Engine.Graphics;

/// <summary>Threads that wait to share the work of a frame. The system's own would come one after the other, when most is done.</summary>
internal sealed class WorkerPool : IDisposable
{
    private readonly AutoResetEvent[] _calls = new AutoResetEvent[Environment.ProcessorCount - 1];
    private readonly Thread[] _helpers = new Thread[Environment.ProcessorCount - 1];
    private Action<int> _work = static _ => { };
    private Exception? _failure;
    private int _waiting;
    private int _unfinished;
    private volatile bool _isOver;

    public WorkerPool()
    {
        for (var i = 0; i < _calls.Length; i++)
        {
            var call = _calls[i] = new AutoResetEvent(false);
            _helpers[i] = new Thread(() => Serve(call)) { Name = "Drawing", IsBackground = true };
            _helpers[i].Start();
        }
    }

    /// <summary>
    /// Does a work for each number below the count. The caller begins at once, with so many others at most. When all is
    /// done it throws what failed first.
    /// </summary>
    public void Run(int count, int helpers, Action<int> work)
    {
        (_work, _failure, _unfinished) = (work, null, count);
        Volatile.Write(ref _waiting, count);
        for (var i = 0; i < Math.Min(helpers, _calls.Length); i++)
            _calls[i].Set();
        Work();
        var wait = new SpinWait();
        while (Volatile.Read(ref _unfinished) > 0)
            wait.SpinOnce(sleep1Threshold: -1);
        if (_failure is not null)
            ExceptionDispatchInfo.Throw(_failure);
    }

    public void Dispose()
    {
        _isOver = true;
        foreach (var call in _calls)
            call.Set();
        foreach (var helper in _helpers)
            helper.Join();
        foreach (var call in _calls)
            call.Dispose();
    }

    private void Serve(AutoResetEvent call)
    {
        while (call.WaitOne() && !_isOver)
            Work();
    }

    /// <summary>Who comes late finds nothing left, or helps with the next work.</summary>
    private void Work()
    {
        while (Interlocked.Decrement(ref _waiting) is >= 0 and var next)
        {
            try
            {
                _work(next);
            }
            catch (Exception failure)
            {
                Interlocked.CompareExchange(ref _failure, failure, null);
            }
            Interlocked.Decrement(ref _unfinished);
        }
    }
}
