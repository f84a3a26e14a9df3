/*
 * Lists the debug options for the running game and carries out those that act on the level,
 * attacks, tokens, the city pass and the booster menu. DebugPanel adds this component and reads
 * Options once, but the delegates look up the session or manager on each use, so the same rows
 * serve one level after another. Where a lookup finds nothing, the row shows a fallback value or
 * its action does nothing. Actions that change saved state finish with GlobalSave.SaveToDisk.
 */
using JetBrains.Annotations;
using Tallbrook.Board.Model;
using Tallbrook.Board.PowerUps;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.LiveOps;
using Tallbrook.Meta;
using Tallbrook.Platform;
using Tallbrook.Ui;

namespace Tallbrook.App.Admin;

/// <summary>The debug options for the game in progress. Those that need a level do nothing without one.</summary>
public sealed partial class InGameOptionsTabController : Component
{
    /// <summary>
    /// Serves both as the text copied when a token is missing and as the mark by which CopyFcmToken
    /// notices that.
    /// </summary>
    private const string NoToken = "none";

    /// <summary>
    /// Built on the first read and then kept, so the named variables must exist by that time. The
    /// panel sorts by priority with a stable sort, so the order here decides only between rows of
    /// equal priority.
    /// </summary>
    public IReadOnlyList<DebugOption> Options => field ??=
    [
        .. Variables(null, "Int_MaxReachedLevel", "Int_WinStreak", "Int_Tickets", "Int_Gold", "Int_ZivavavProgress_InGame", "Int_AttackCount"),
        DebugOption.Number("Move Count", "Game", 0, static () => MoveCount, static value => MoveCount = value),
        .. Variables(OnPowerUpValueChanged, "Int_PowerUp_Hammer", "Int_PowerUp_Train", "Int_PowerUp_Hydrant", "Int_PowerUp_Cauldron", "Int_PowerUp_Zeplin"),
        DebugOption.Method("Reset Zivavav Progress", "Zivavav", -1, static () => CollectingEvent?.ResetZivavavProgress()),
        DebugOption.Method("Delete All Zivavav Data", "Zivavav", -1, static () => CollectingEvent?.DeleteAllZivavavData()),
        .. Variables(null, "Bool_ShowLevelDebugButtons"),
        DebugOption.Method("Complete Level", "Game", 0, CompleteLevel),
        DebugOption.Method("Attack Player", "Meta", 0, AttackPlayer),
        DebugOption.Method("Reset All Progress", "Meta", 0, ResetAllProgress),
        DebugOption.Method("Sign Out", "Auth", 0, SignOut),
        DebugOption.Switch("Is Zoom Enabled", "Meta", 0, static () => Attacks is { IsZoomEnabled: true }, static value => Attacks?.IsZoomEnabled = value),
        DebugOption.Switch(
            "Is Attack Button Color Enabled", "Meta", 0,
            static () => Attacks is { IsAttackButtonColorEnabled: true }, static value => Attacks?.IsAttackButtonColorEnabled = value),
        DebugOption.Method("Fail Level", "Game", 0, FailLevel),
        DebugOption.Switch("Is Hammer Mode", "Game", 0, () => IsHammerMode, value => IsHammerMode = value),
        DebugOption.Switch("Is Gun Mode", "Game", 0, () => IsGunMode, value => IsGunMode = value),
        DebugOption.Method("CopyFcmToken", "Notifications", -1, CopyFcmToken),
        DebugOption.Method("CopyIOSToken", "Notifications", -1, static () => CopyToken("ios_remote_device_token")),
        DebugOption.Switch("ShowBoosterMenu", "Booster", 0, static () => AdminContentPopup.CanShow, AllowBoosterMenu),
        DebugOption.Switch("Is Attack Progress Enabled", "Meta", 0, static () => AttackDataManager.AttackProgressModeEnabled, SetAttackProgressMode),
        DebugOption.Number(
            "InGameProgress", "City Pass", 0,
            static () => CityPassSavedData.InGameProgress, static value => CityPassSavedData.InGameProgress = Math.Max(0, value)),
        DebugOption.Method("Set Event End Date Now", "City Pass", 0, static () => Pass?.SetEventEndDateNow_Admin()),
        DebugOption.Method("Reset Pass Data", "City Pass", 0, static () => Pass?.ResetPassData_Admin()),
        .. CreateOptions("Disco", CreateDisco),
        .. CreateOptions("Bomb", CreateBomb),
        .. CreateOptions("Propeller", CreatePropeller),
        .. CreateOptions("RocketH", CreateRocketH),
        .. CreateOptions("RocketV", CreateRocketV),
    ];

    /// <summary>-1 without a level. The last move is spent, so that the level hears of it.</summary>
    public static int MoveCount
    {
        get => GameSession.Current?.MoveCounter.MovesLeft ?? -1;
        set
        {
            if (GameSession.Current?.MoveCounter is not { } moves)
                return;
            // Writing 5 stores 5. Writing 0 or less stores 1 and then has UseMove spend it,
            // instead of storing the zero directly.
            moves.MovesLeft = Math.Max(value, 1);
            if (value < 1)
                moves.UseMove();
        }
    }

    /// <summary>
    /// Looked up on each use and null if none is registered. The switches then read as off, and
    /// writing to them has no effect.
    /// </summary>
    private static AttackAnimationManager? Attacks => DI.TryResolve<AttackAnimationManager>(out AttackAnimationManager? manager) ? manager : null;

    private static MainZivavavController? CollectingEvent => DI.TryResolve(out MainZivavavController? controller) ? controller : null;

    /// <summary>
    /// Asks HasInstance first, so that Instance is only touched when there is one.
    /// </summary>
    private static CityPassManager? Pass => CityPassManager.HasInstance() ? CityPassManager.Instance : null;

    /// <summary>
    /// Turns the menu to the opposite of its present state, judged by whether the first identity of
    /// the AdminContent state is open.
    /// </summary>
    [PublicAPI]
    public static void ShowBoosterPlacementMenu() => AllowBoosterMenu(!UIStatesDbConstants.AdminContent!.Identities[0].IsOpen());

    public static void CompleteLevel() => GameSession.Current?.WinConditionManager.SetAllConditionsSatisfied();

    public static void FailLevel()
    {
        // The moves are used up before the completion manager is told of the failure. Without a
        // level both steps do nothing.
        MoveCount = 0;
        GameSession.Current?.CompletionManager.NotifyLevelFail().Forget();
    }

    /// <summary>
    /// Makes one row per variable name. The callback, if given, runs after each write from such a
    /// row.
    /// </summary>
    private static IEnumerable<DebugOption> Variables(Action? changed, params string[] names) =>
        names.Select(name => DebugOption.For(Variable.Get<Variable>(name), changed));

    private static DebugOption[] CreateOptions(string kind, Action create)
    {
        // For "Bomb" this gives the row of Int_Bomb_Slot and a button "CreateBomb". The button
        // borrows category and priority from the variable, so the two stay together in the panel.
        // The slot name has to match the one that the create action reads.
        DebugOption slot = DebugOption.For(Variable.Get<Variable>($"Int_{kind}_Slot"));
        return [slot, DebugOption.Method($"Create{kind}", slot.Category, slot.Priority, create)];
    }

    /// <summary>
    /// Runs after a power-up variable was changed in the panel, so that a level in progress shows
    /// the new value. Outside a level there is nothing to refresh.
    /// </summary>
    private static void OnPowerUpValueChanged() => GameSession.Current?.GetSystem<PowerUpManager>()?.RefreshAllPowerUpUIs();

    private static void AttackPlayer()
    {
        if (AttackManager.HasInstance())
            AttackManager.TryAttack(canTrySecondary: true, attackChanceMultiplier: 1f);
    }

    private static void ResetAllProgress()
    {
        // Both managers are reset before the one save, so that the disk gets the two resets
        // together.
        AttackManager.ResetAllProgress();
        AttackDataManager.ResetAllProgress();
        GlobalSave.SaveToDisk();
    }

    private static void SetAttackProgressMode(bool isEnabled)
    {
        // The two settings have to change together: on gives "attack_meter" and "1", off gives
        // "attack_capped" and "0".
        Config.Set("attack_ab", isEnabled ? "attack_meter" : "attack_capped");
        Config.Set("attack_progress_mode_enabled", isEnabled ? "1" : "0");
        GlobalSave.SaveToDisk();
    }

    private static void SignOut()
    {
        // Auth is used only if the cloud is there and its Firebase object has an App. Otherwise
        // the click does nothing.
        if (SDKManager.HasCloud && SDKManager.Instance.Firebase is { App: not null } cloud)
            cloud.Auth.SignOut();
    }

    private static void CopyFcmToken()
    {
        // Without a stored token this asks for permission, but the copy below doesn't wait for the
        // answer. The first click may therefore copy "none", and a later one the token.
        if (Config.Get("fcm_token", NoToken) == NoToken)
            SDKManager.Instance.Firebase.Messaging.RequestPermission();
        CopyToken("fcm_token");
    }

    private static void CopyToken(string key) => EngineHost.Current.Platform.ClipboardText = Config.Get(key, NoToken)!;

    private static void AllowBoosterMenu(bool isAllowed)
    {
        // The flag permits the long press, and the UI state is entered or left along with it, so
        // the two have to change together.
        AdminContentPopup.CanShow = isAllowed;
        if (isAllowed)
            UIStatesDbConstants.AdminContent!.Enter();
        else
            UIStatesDbConstants.AdminContent!.Exit();
    }
}
