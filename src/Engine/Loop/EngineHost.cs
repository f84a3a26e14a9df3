using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Audio;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Input;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;

namespace Tallbrook.Engine.Loop;

/// <summary>
/// The running engine. Window and tests call the same <see cref="Step"/>. One host runs at a time, on the thread that
/// created it.
/// </summary>
public sealed class EngineHost : IDisposable
{
    /// <summary>Between two frames. After more the machine must have slept.</summary>
    private static readonly TimeSpan s_longestGap = TimeSpan.FromSeconds(5);

    private static EngineHost? s_current;

    /// <summary>When the last frame began, or the player came back after it.</summary>
    private DateTime m_lastPresence;

    public EngineHost(IPlatform platform)
    {
        if (s_current is not null)
            throw new InvalidOperationException("An engine host is running already.");
        s_current = this;
        Platform = platform;
        Clock = new Clock(platform.Time);
        Data = new DesignerData(Assets);
        Assets.Register<DataAsset>(Data);
        Audio = new AudioSystem(Clock);
        World = new World(Clock);
        View.Resize(platform.WindowSize.Width, platform.WindowSize.Height);
        Display = new Display(View, platform.GraphicsDevice);
        Ui = new UiSystem(Input, Clock, View);
        SynchronizationContext.SetSynchronizationContext(MainThread);
        Assets.HasPictures = platform.GraphicsDevice is not RecordingDevice;
        Assets.Register<Sprite>(new SpriteLoader(Assets));
        Assets.Register<AudioClip>(new AudioClipLoader(Assets));
        Assets.Register<Font>(new FontLoader(Assets));
        AnimationFiles.Register(Assets);
        Loop.Stages =
        [
            new LoopStage(typeof(EngineStages.Begin), BeginFrame,
            [
                new LoopStage(typeof(InputState), Input.Step),
                new LoopStage(typeof(AssetStore), Assets.Step),
                new LoopStage(typeof(AudioSystem), Audio.Step),
            ]),
            new LoopStage(typeof(EngineStages.Update), Stages:
            [
                new LoopStage(typeof(UiSystem), Ui.HandlePointer),
                new LoopStage(typeof(World), World.Update),
                new LoopStage(typeof(MainThreadQueue), MainThread.Drain),
            ]),
            new LoopStage(typeof(EngineStages.LateUpdate), World.LateUpdate),
            new LoopStage(typeof(EngineStages.Finish), World.DestroyDoomed, Stages:
            [
                new LoopStage(typeof(UiLayout), Ui.Arrange),
                new LoopStage(typeof(Display), Display.Draw),
            ]),
        ];
    }

    /// <summary>What the content builder made, beside the program.</summary>
    public static string ContentFolder => Path.Combine(AppContext.BaseDirectory, "content");

    /// <exception cref="InvalidOperationException">No host is running.</exception>
    public static EngineHost Current => s_current ?? throw new InvalidOperationException("No engine host is running.");

    public static bool IsRunning => s_current is not null;

    /// <summary>Raised with the new state when the player turns to the game or away from it.</summary>
    public event Action<bool>? FocusChanged;

    /// <summary>
    /// Raised with the new state when the window is minimised, which stops the frames, and when it comes back.
    /// </summary>
    public event Action<bool>? PauseChanged;

    /// <summary>Raised once when the program ends in order, before anything is destroyed.</summary>
    public event Action? Quitting;

    /// <summary>Raised last, when nothing of the run is left but what static fields hold.</summary>
    public event Action? Ended;

    public IPlatform Platform { get; }

    public Clock Clock { get; }

    public FrameLoop Loop { get; } = new();

    public MainThreadQueue MainThread { get; } = new();

    public InputState Input { get; } = new();

    public World World { get; }

    public AssetStore Assets { get; } = new(ContentFolder);

    public DesignerData Data { get; }

    public AudioSystem Audio { get; }

    public GameView View { get; } = new();

    public Display Display { get; }

    public UiSystem Ui { get; }

    /// <summary>True at the start, since a display without window manager never reports a focus.</summary>
    public bool IsFocused { get; private set; } = true;

    public bool IsPaused { get; private set; }

    /// <summary>True from the start of <see cref="Quitting"/> on, so that hooks can stay silent.</summary>
    public bool IsQuitting { get; private set; }

    /// <summary>Runs one frame.</summary>
    public void Step() => Loop.RunFrame();

    /// <summary>Reports that the player turned to the game or away from it.</summary>
    public void SetFocus(bool isFocused)
    {
        if (IsFocused == isFocused)
            return;
        IsFocused = isFocused;
        m_lastPresence = Clock.UtcNow;
        Raise(FocusChanged, h => h(isFocused));
    }

    /// <summary>Reports that the game went to the background or came back.</summary>
    public void SetPaused(bool isPaused)
    {
        if (IsPaused == isPaused)
            return;
        IsPaused = isPaused;
        Audio.IsPaused = isPaused;
        Raise(PauseChanged, h => h(isPaused));
    }

    public void Dispose()
    {
        if (s_current != this)
            return;
        IsQuitting = true;
        Raise(Quitting, static h => h());
        World.UnloadAll();
        Audio.Dispose();
        Display.Device.Dispose();
        SynchronizationContext.SetSynchronizationContext(null);
        Raise(Ended, static h => h());
        Platform.Preferences.WaitForDisk();
        s_current = null;
    }

    private void BeginFrame()
    {
        Clock.Step();
        // A machine that sleeps with the game in front takes the focus neither away nor back.
        if (IsFocused && Clock.FrameCount > 1 && Clock.UtcNow - m_lastPresence > s_longestGap)
        {
            SetFocus(false);
            SetFocus(true);
        }

        m_lastPresence = Clock.UtcNow;
    }

    private static void Raise<T>(T? handlers, Action<T> call)
        where T : Delegate
    {
        foreach (T handler in Delegate.EnumerateInvocationList(handlers))
        {
            try
            {
                call(handler);
            }
            catch (Exception exception)
            {
                EngineLog.Exception(exception);
            }
        }
    }
}
