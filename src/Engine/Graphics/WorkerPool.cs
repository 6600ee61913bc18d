using System.Runtime.ExceptionServices;

namespace Engine.Graphics;

/// <summary>Threads that wait to share the work of a frame. The thread pool would start them one by one, too late to help.</summary>
internal sealed class WorkerPool : IDisposable
{
    private readonly AutoResetEvent[] _signals = new AutoResetEvent[Environment.ProcessorCount - 1];
    private readonly Thread[] _helpers = new Thread[Environment.ProcessorCount - 1];
    private Action<int> _work = static _ => { };
    private Exception? _failure;
    private int _unstarted;
    private int _unfinished;
    private volatile bool _isDisposed;

    public WorkerPool()
    {
        for (var i = 0; i < _signals.Length; i++)
        {
            var signal = _signals[i] = new AutoResetEvent(false);
            _helpers[i] = new Thread(() => Serve(signal)) { Name = "Drawing", IsBackground = true };
            _helpers[i].Start();
        }
    }

    /// <summary>
    /// Runs the work for each number below the count, on this thread and at most that many helpers. Rethrows the first failure
    /// once all is done.
    /// </summary>
    public void Run(int count, int helpers, Action<int> work)
    {
        (_work, _failure, _unfinished) = (work, null, count);
        Volatile.Write(ref _unstarted, count);
        for (var i = 0; i < Math.Min(helpers, _signals.Length); i++)
            _signals[i].Set();
        Work();
        var wait = new SpinWait();
        while (Volatile.Read(ref _unfinished) > 0)
            wait.SpinOnce(sleep1Threshold: -1);
        if (_failure is not null)
            ExceptionDispatchInfo.Throw(_failure);
    }

    public void Dispose()
    {
        _isDisposed = true;
        foreach (var signal in _signals)
            signal.Set();
        foreach (var helper in _helpers)
            helper.Join();
        foreach (var signal in _signals)
            signal.Dispose();
    }

    private void Serve(AutoResetEvent signal)
    {
        while (signal.WaitOne() && !_isDisposed)
            Work();
    }

    /// <summary>A late helper finds nothing left, or joins the next run.</summary>
    private void Work()
    {
        while (Interlocked.Decrement(ref _unstarted) is >= 0 and var number)
        {
            try
            {
                _work(number);
            }
            catch (Exception failure)
            {
                Interlocked.CompareExchange(ref _failure, failure, null);
            }
            Interlocked.Decrement(ref _unfinished);
        }
    }
}
