using System.Diagnostics;
using System.Text;
using Quorvane.Desktop;

namespace Quorvane.Bench;

/// <summary>
/// The real program plays itself for an hour of its own time, from the first start on. Anything that piles up shows here: errors,
/// memory, and steps that get slower.
/// </summary>
internal sealed class HourOfPlay
{
    private const double Hour = 3600;
    private const int StepsPerFrame = 50;

    private const string HomeButton = "PopupStageResult/btnHome";

    /// <summary>In order of priority.</summary>
    private static readonly string[] Controls =
    [
        "btnRevive", "btnSpin", "btnBook", "augment0", "card", HomeButton, "btnClose", "btnConfirm", "btnUltimate",
        "btnGameStart",
    ];

    /// <summary>Buttons that lessons point at. Until they are pressed, no other button works.</summary>
    private static readonly string[] LessonButtons = ["btnGetAllSkills", "btnGameSpeed"];

    private readonly List<double> _stepTimes = [];
    private readonly string _folder = Directory.CreateTempSubdirectory("hour").FullName;
    private readonly ErrorCounter _errors = new(Console.Error);
    private readonly RemoteControl _player;
    private readonly MainLoop _loop = MainLoop.Install();
    private readonly Game _game;
    private long _lastStep = Stopwatch.GetTimestamp();
    private Sample? _early;
    private Sample _late;
    private int _battles;
    private double _timeRunning;

    public HourOfPlay()
    {
        _game = new Game(Options.Read(["--data=" + _folder]), null) { StepsPerFrame = StepsPerFrame };
        _player = new RemoteControl(_game);
    }

    public void Measure()
    {
        var output = Console.Out;
        Console.SetOut(TextWriter.Null);
        Console.SetError(_errors);
        using (var window = new Window("An hour of play", _game, _loop))
        {
            _loop.Post(Agree);
            window.Run();
        }
        Console.SetOut(output);
        Print();
        Directory.Delete(_folder, recursive: true);
    }

    private void Agree()
    {
        var hasAgreed = _player.Click("togglePrivacyPolicy") && _player.Click("toggleTermsOfUse") && _player.Click("btnConfirm");
        _loop.Post(hasAgreed ? Play : Agree);
    }

    private void Play()
    {
        var now = Stopwatch.GetTimestamp();
        if (GameManager.Instance?.NowPhase == GamePhase.Battle)
            _stepTimes.Add(Stopwatch.GetElapsedTime(_lastStep, now).TotalMilliseconds / StepsPerFrame);
        _lastStep = now;
        if (_game.Tree.Shows("btnGameStart"))
            NewPlayer.RefillEnergy(Main.Instance.Get<ItemManager>());
        if (!_game.Tree.Shows("handIndicator") || !Array.Exists(LessonButtons, _player.Click))
            _battles += Array.Find(Controls, _player.Click) == HomeButton ? 1 : 0;
        // By then, everything in that hour has been seen once.
        if (_early is null && Session.Current.World.RealTime > Hour / 2)
            _early = TakeSample();
        if (Session.Current.World.RealTime < Hour)
        {
            _loop.Post(Play);
            return;
        }
        _late = TakeSample();
        _timeRunning = 100 * Session.Current.World.Time / Session.Current.World.RealTime;
        _game.Tree.Device!.Quit();
    }

    /// <summary>The figures since the last sample.</summary>
    private Sample TakeSample()
    {
        _stepTimes.Sort();
        var step = _stepTimes[_stepTimes.Count / 2];
        _stepTimes.Clear();
        return new Sample(GC.GetTotalMemory(forceFullCollection: true) / 1e6, Environment.WorkingSet / 1e6, step);
    }

    private void Print()
    {
        var early = _early!.Value;
        Figures.Print("hour.battles", _battles, "battles");
        // Fewer battles may just be longer ones; this shows whether something stopped time.
        Figures.Print("hour.time_running", _timeRunning, "%");
        Figures.Print("hour.errors", _errors.Count, "lines");
        Figures.Print("hour.live_objects_growth_mb", _late.HeapSize - early.HeapSize, "MB");
        Figures.Print("hour.memory_mb", _late.WorkingSet, "MB");
        Figures.Print("hour.memory_growth_mb", _late.WorkingSet - early.WorkingSet, "MB");
        Figures.Print("hour.first_step_ms", early.StepTime, "ms");
        Figures.Print("hour.last_step_ms", _late.StepTime, "ms");
    }

    private readonly record struct Sample(double HeapSize, double WorkingSet, double StepTime);

    /// <summary>Passes errors on and counts them.</summary>
    private sealed class ErrorCounter(TextWriter target) : TextWriter
    {
        public int Count { get; private set; }

        public override Encoding Encoding => target.Encoding;

        public override void WriteLine(string? line)
        {
            Count++;
            target.WriteLine(line);
        }
    }
}
