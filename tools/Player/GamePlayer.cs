using System.Numerics;
using Tallbrook.App;
using Tallbrook.Board.Model;
using Tallbrook.Engine.Input;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;
using Tallbrook.LiveOps;
using Tallbrook.Meta;
using Tallbrook.Screens;
using Tallbrook.Ui;

namespace Tallbrook.Player;

/// <summary>
/// Plays the whole game from its splash on, through its screens, with the pointer: without a window and in simulated time. One
/// player at a time, as with the engine. Whatever it waits for in vain is a <see cref="TimeoutException"/> that says what is on
/// the screen. It is Thursday noon at the first start, unless the <see cref="Machine"/> says otherwise; <see cref="Restart"/> leads to an event's day.
/// </summary>
public sealed class GamePlayer : IDisposable, ILogSink
{
    private const double PatienceSeconds = 30;
    private const double LongestLevelSeconds = 900;

    /// <summary>The game logs it as an error.</summary>
    private const string LostLevelMessage = "Level Failed";

    private const string LeagueOffer = "EnterCaptainsLeaguePopup";

    private readonly Machine m_machine;
    private readonly string m_folder;
    private readonly SteppedTime m_time;
    private readonly Random m_random;

    /// <summary>Starts the game for the first time.</summary>
    /// <param name="prepare">Runs before the first frame, for example to give the player a past.</param>
    public GamePlayer(int seed = 1, Action? prepare = null, Machine? machine = null)
    {
        m_machine = machine ?? new Machine();
        m_folder = m_machine.DataFolder ?? Directory.CreateTempSubdirectory("tallbrook-").FullName;
        m_time = new SteppedTime(m_machine.Date);
        m_random = new Random(seed);
        EngineLog.AddSink(this);
        Start(prepare);
    }

    /// <summary>Raised after each frame.</summary>
    public event Action<FrameCost>? Stepped;

    public EngineHost Host { get; private set; } = null!;

    /// <summary>The warnings and errors of the log.</summary>
    public List<string> Faults { get; } = [];

    public bool IsInLevel => GameSession.Current is { IsActive: true } session && session.StabilityManager.ReadyForAction && session.InputManager.InputEnabled;

    /// <summary>Whether the home screen is up and nothing plays on it.</summary>
    public bool IsAtHome => ScenePrefabManager.IsEnabled(GameScenes.Main) && !ScenePrefabManager.IsEnabled(GameScenes.Board)
        && !DI.Resolve<MainSequenceManager>().IsSequenceRunning && !TownTutorialPlay.IsPlaying && !Screen.OpenStates.Any() && FindPlayButton() is not null;

    /// <summary>Begins on the home screen, as somebody who has come that far and seen the town's tutorials on his way.</summary>
    public static GamePlayer AtLevel(int level, Action? prepare = null) => new(level, () =>
    {
        GivePast(level);
        prepare?.Invoke();
    });

    /// <summary>Makes the player somebody who has come that far. Called before the first frame.</summary>
    public static void GivePast(int level)
    {
        EngineHost.Current.Platform.Preferences.SetInt(Initializer.FirstOpenKey, 1);
        LevelUtility.JumpTo(level);
        foreach (BuildingTutorialBase tutorial in MetaTutorialManager.Tutorials.Where(tutorial => tutorial.TutorialLevel <= level))
            tutorial.SetTutorialPlayed();
    }

    /// <summary>Closes the window, and starts the game again after a while.</summary>
    public void Restart(TimeSpan away = default, Action? prepare = null)
    {
        Host.Dispose();
        m_time.Advance(away);
        Start(prepare);
    }

    /// <summary>Minimises the window for a while.</summary>
    public void Pause(TimeSpan away)
    {
        Host.SetFocus(false);
        Host.SetPaused(true);
        m_time.Advance(away);
        Host.SetPaused(false);
        Host.SetFocus(true);
        Step();
    }

    /// <summary>Lets the machine sleep with the game in front, of which no window hears.</summary>
    public void Sleep(TimeSpan duration)
    {
        m_time.Advance(duration);
        Step();
    }

    /// <summary>The game notices by it that somebody has come back.</summary>
    public void TakeMouse()
    {
        Host.Input.MovePointer(Host.Input.PointerPosition + new Vector2(100f, 0f));
        Step();
    }

    public void Step(int frames = 1)
    {
        for (int i = 0; i < frames; i++)
        {
            m_time.Advance(m_machine.FrameSeconds);
            Host.Assets.WaitForLoads();
            FrameCost cost = FrameCost.OfNext(Host);
            Stepped?.Invoke(cost);
        }
    }

    public void Wait(double seconds) => Step((int)Math.Ceiling(seconds / m_machine.FrameSeconds));

    /// <param name="meanwhile">Runs each time that the condition doesn't hold.</param>
    public void WaitFor(string what, Func<bool> condition, Action? meanwhile = null, double seconds = PatienceSeconds)
    {
        for (double end = Host.Clock.UnscaledTime + seconds; !condition(); Step(3))
        {
            if (Host.Clock.UnscaledTime > end)
            {
                string open = string.Join(", ", Screen.OpenStates);
                string buttons = string.Join(", ", Screen.Buttons);
                string faults = string.Join('\n', Faults.Distinct());
                throw new TimeoutException($"Waited in vain for {what}. Open: {open}. Buttons: {buttons}. {faults}");
            }

            meanwhile?.Invoke();
        }
    }

    /// <summary>Closes nothing that lies in front: <see cref="DismissUntil"/> does.</summary>
    public void WaitForState(string stateName) => WaitFor(stateName, () => Screen.IsOpen(stateName));

    /// <summary>Follows the tutorials that greet the player there, and closes all else.</summary>
    public void WaitForHome() => WaitFor("the home screen", () => IsAtHome, Dismiss, 2 * PatienceSeconds);

    /// <summary>Follows the town's tutorials to their end, if one is playing.</summary>
    public void FollowTutorials() => WaitFor("the end of the tutorial", static () => !TownTutorialPlay.IsPlaying, () => Click(TownTutorialPlay.Choose()));

    /// <summary>Closes whatever comes before it.</summary>
    public void DismissUntil(string what, Func<bool> condition) => WaitFor(what, condition, Dismiss);

    /// <summary>Taps away the cards that come first.</summary>
    public void WaitForLevel() => WaitFor("the board", () => IsInLevel, () =>
    {
        if (GameSession.Current is { IsInitialized: true, TutorialManager.ActiveTutorial.TapToSkip: true })
            Click(Host.View.Size / 2f);
    });

    /// <summary>Waits until the pointer can reach the button and it has stopped moving, and clicks it.</summary>
    /// <inheritdoc cref="ScreenButton" path="/param"/>
    public void Press(string screen, string name, int clicks = 1) =>
        Press($"{screen}/{name}", button => button.Screen == screen && button.Name == name, clicks);

    public void Press(string what, Func<ScreenButton, bool> isWanted, int clicks = 1)
    {
        Vector2? last = null;
        WaitFor(what, () =>
        {
            Vector2? before = last;
            last = Screen.Buttons.Where(isWanted).Select(static button => (Vector2?)button.Pixel).FirstOrDefault();
            return last is not null && before is not null && Vector2.Distance(last.Value, before.Value) < 2f;
        });
        for (int i = 0; i < clicks; i++)
            Click(last!.Value);
    }

    public void Click(Vector2 pixel)
    {
        Host.Input.PressPointer(pixel);
        Host.Input.ReleasePointer(pixel);
        Step(2);
    }

    public void PressEscape()
    {
        Host.Input.PressKey(Key.Escape);
        Host.Input.ReleaseKey(Key.Escape);
        Step(2);
    }

    /// <summary>From the home screen to the popup before the level. Past the last level, the way leads through the league.</summary>
    public void OpenPreLevel()
    {
        WaitForHome();
        Click(FindPlayButton()!.Value.Pixel);
        WaitFor("PreLevel", static () => Screen.IsOpen("PreLevel"), () =>
        {
            if (Screen.IsOpen(LeagueOffer))
                Press(LeagueOffer, "Set sail");
            else if (IsAtHome)
                Click(FindPlayButton()!.Value.Pixel);
            else if (CaptainsLeagueUtility.IsActive)
                Dismiss();
        });
    }

    /// <summary>From the home screen to a board that waits for the first move.</summary>
    public void StartLevel()
    {
        OpenPreLevel();
        Press("PreLevel", "Play");
        WaitForLevel();
    }

    /// <summary>Makes moves until the goals are met or the moves are gone.</summary>
    /// <returns>Whether the level is won.</returns>
    public bool PlayBoard(IPlayStyle? style = null)
    {
        WaitForLevel();
        GameSession session = GameSession.Current!;
        style ??= new GoodPlay();
        WaitFor("the end of the level", () => session.CompletionManager.AreGoalsDone || !session.IsActive, seconds: LongestLevelSeconds, meanwhile: () =>
        {
            if (TutorialPlay.Leads(session, out Gesture? asked))
                asked?.Make(1, Step);
            else if (IsInLevel && style.Choose(session, m_random) is { } gesture)
                gesture.Make(1, Step);
        });
        return session.CompletionManager.AreGoalsDone;
    }

    /// <summary>Taps through the celebration until the result screen would let the player go on.</summary>
    public void WaitForResult()
    {
        WaitFor("the result", static () => Screen.IsOpen("Success"), () => Click(Host.View.Size / 2f));
        WaitFor("the end of the result's show", static () => Screen.Find<WellDoneView>().Exists(static view => view.CanContinue));
    }

    public void LeaveResult()
    {
        WaitForResult();
        Press("Result", "Result");
    }

    /// <summary>What shouldn't be there on a home screen at rest.</summary>
    public IEnumerable<string> FindLeftovers()
    {
        if (GlobalInputBlocker.Instance.IsBlocked)
            yield return "The input is blocked.";
        if (LoadingScreen.Instance.IsUp)
            yield return "The loading screen is up.";
        if (GameSession.Current is not null)
            yield return "A session is running.";
        foreach (string state in Screen.OpenStates)
            yield return $"The state {state} is open.";
        foreach (PoolObject rented in Screen.Find<PoolObject>())
            yield return $"{rented.SceneObject.Name} is rented.";
    }

    public void Write(in LogEntry entry)
    {
        bool isExpected = entry.Message is LostLevelMessage or WorldTournamentRewardBar.NothingToFillMessage;
        if (entry.Level >= LogLevel.Warning && !isExpected && !m_machine.Explains(entry))
            Faults.Add(entry.Text);
    }

    public void Dispose()
    {
        Host.Dispose();
        EngineLog.RemoveSink(this);
        if (m_machine.DataFolder is null)
            Directory.Delete(m_folder, recursive: true);
    }

    private static ScreenButton? FindPlayButton() =>
        Screen.Buttons.Where(static button => button is { Screen: "Play wheel", Name: "Play" }).Cast<ScreenButton?>().FirstOrDefault();

    private static bool IsClaimOfContest(ScreenButton button) =>
        button is { Screen: "World Tournament" or "Captains League", Name: "Claim" };

    private void Start(Action? prepare)
    {
        Host = m_machine.SwitchOn(m_folder, m_time);
        TallbrookGame.Start(Host);
        RandomCache.Seed(m_random.Next());
        prepare?.Invoke();
    }

    /// <summary>Claims the result of an event, or closes the topmost popup, or takes what it offers if it can't be closed, or taps.</summary>
    private void Dismiss()
    {
        ScreenButton[] buttons = [.. Screen.Buttons];
        if (TownTutorialPlay.IsPlaying)
            Click(TownTutorialPlay.Choose());
        else if (Array.Find(buttons, IsClaimOfContest) is { Button: not null } claim)
            Click(claim.Pixel);
        else if (buttons.Length > 0 && Screen.Find<CityPassRewardStepView>().Exists(static row => row.IsInTutorial))
            Click(buttons[0].Pixel);
        else if (buttons.Any(static button => button.Button.AnswersEscape))
            PressEscape();
        else if (Array.Find(buttons, static button => button is { Screen: "Permission", Name: "Not now" }) is { Button: not null } refusal)
            Click(refusal.Pixel);
        else if (Screen.Find<Popup>().Select(static popup => popup.ActionButton).FirstOrDefault(action => buttons.Any(b => b.Button == action)) is { } action)
            Click(buttons.First(button => button.Button == action).Pixel);
        else if (buttons.Length <= 1 && ScenePrefabManager.IsEnabled(GameScenes.Main))
            Click(buttons.Length == 1 ? buttons[0].Pixel : Host.View.Size / 2f);
    }
}
