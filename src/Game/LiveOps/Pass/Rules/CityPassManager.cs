/*
 * Loads the configured pass, turns won levels into points and answers questions about steps and
 * claims. OnCreated registers the singleton, begins to watch levels, loads the pass and only then
 * sets the inventory limits. Progress is a running total over the whole pass, not a count within a
 * step, and it is compared with the start and end that TryLoadActiveEvent works out for each step.
 * Index checks go through HasStep, which is silent, or Check, which also logs an error.
 */
using JetBrains.Annotations;
using Tallbrook.Board.Events;
using Tallbrook.Board.WinStreak;
using Tallbrook.Economy;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;

namespace Tallbrook.LiveOps;

/// <summary>Owns the season pass: earns its points and answers what its views ask.</summary>
public sealed partial class CityPassManager : SingletonBehaviour<CityPassManager>
{
    /// <summary>As a progress, it stands for the saved one of the pass screen.</summary>
    public const int ShownProgress = -1;

    private readonly CityPassSettings m_settings = EngineHost.Current.Assets.Get<CityPassSettings>("pass/settings");

    private LevelWatch? m_levels;

    public static bool IsEventEnabled { get; set; } = true;

    public CityPassEvent? ActiveEvent { get; private set; }

    /// <summary>Whether the last level began with the streak's double reward.</summary>
    public bool Has2xReward { get; private set; }

    private int StartLevelThreshold => Config.Get("citypass_start_level", m_settings.StartLevelThreshold);

    /// <summary>
    /// Empty without a pass, so loops and index checks here need no null test of their own.
    /// </summary>
    private CityPassStep[] Steps => ActiveEvent?.Steps ?? [];

    public static CityPassManager Add(Transform parent) => new SceneObject("Pass", parent).AddComponent<CityPassManager>();

    /// <summary>A running cycle lets the player hold more lives and shields.</summary>
    public static void SetInventoryMax(bool raised)
    {
        UserInventory.Default.LivesVariable.Max = raised ? 8 : 5;
        UserInventory.Default.ShieldCountVariable.Max = raised ? 4 : 3;
    }

    public static void PlayPremiumPassStateRecoveryAnimations()
    {
        SetInventoryMax(true);
        DI.Resolve<CityPassView>().Hide();
        DI.Resolve<CityPassPremiumRewardSequencePlayer>().Show();
    }

    public bool IsStepCompleted(int index, int progress) =>
        HasStep(index) && Steps[index].IsCompleted(progress == ShownProgress ? CityPassSavedData.UIProgress : progress);

    /// <summary>
    /// Without steps the index is -1, which HasStep rejects, so the answer is false.
    /// </summary>
    public bool IsLastStepCompleted(int progress) => IsStepCompleted(Steps.Length - 1, progress);

    /// <summary>The step that is being filled, or the last one.</summary>
    public int GetStepIndex(int progress) => Math.Min(Steps.Count(step => step.IsCompleted(progress)), Steps.Length - 1);

    /// <summary>
    /// The filled share of one step. With a start of 30 and 20 points required, a progress of 35
    /// gives 0.25; anything before the step gives 0 and anything after it 1. CityPassEvent.OnLoaded
    /// refuses steps without points, which keeps the divisor above zero.
    /// </summary>
    [PublicAPI]
    public float GetStepProgress(int step, int progress) =>
        Check(step, "step") ? Math.Clamp((float)(progress - Steps[step].StartProgress) / Steps[step].RequiredProgress, 0f, 1f) : 0f;

    /// <summary>
    /// Not clamped: for a step that ends at 50, a progress of 35 leaves 15 and one of 60 gives -10.
    /// </summary>
    [PublicAPI]
    public int GetStepRemainingProgress(int step, int progress) => Check(step, "step") ? Steps[step].EndProgress - progress : 0;

    public CityPassStep GetStep(int index) => Check(index, "reward") ? Steps[index] : default;

    /// <summary>
    /// Has no index check, so a pass must be loaded before the call.
    /// </summary>
    public CityPassStep GetLastStep() => Steps[^1];

    /// <summary>
    /// The start belongs to the step and the end does not: from 30 to 50, the step is current at 30
    /// to 49 points.
    /// </summary>
    [PublicAPI]
    public bool IsCurrentStep(int index) =>
        Check(index, "reward") && CityPassSavedData.UIProgress >= Steps[index].StartProgress && !IsStepCompleted(index, ShownProgress);

    public bool HasClaimedReward(int index, bool premium) => HasStep(index) && CityPassSavedData.GetRewardClaimStatus(index, premium);

    [PublicAPI]
    public (bool Regular, bool Premium) GetRewardClaimStatus(int index) => HasStep(index) ? CityPassSavedData.GetRewardClaimStatus(index) : default;

    /// <summary>
    /// Counts columns, not steps: a completed step with neither side claimed adds two.
    /// </summary>
    public int GetUnclaimedRewardCount(bool useButtonProgress) =>
        FindUnclaimed(Steps, useButtonProgress ? CityPassSavedData.ButtonProgress : CityPassSavedData.UIProgress).Count;

    protected override void OnCreated()
    {
        // When this answers false nothing is set up, which is why m_levels may still be null in
        // OnDestroyed.
        if (!SetupInstance(persistOnLoad: false))
            return;

        m_levels = new LevelWatch { Started = _ => Has2xReward = WinStreakManager.Shared.Has2xStreakReward, Won = OnLevelWon };
        TryLoadActiveEvent();
        // Has to follow the load: HasActiveEvent reads the steps, and without them a running cycle
        // would get the lower limits.
        SetInventoryMax(HasActiveEvent());
    }

    protected override void OnDestroyed() => m_levels?.Dispose();

    private static List<(int Index, bool IsPremium)> FindUnclaimed(CityPassStep[] steps, int progress) =>
    [
        .. from index in Enumerable.Range(0, steps.Length)
           where steps[index].IsCompleted(progress)
           from isPremium in (bool[])[false, true]
           where !CityPassSavedData.GetRewardClaimStatus(index, isPremium)
           select (index, isPremium),
    ];

    private void TryLoadActiveEvent()
    {
        ActiveEvent = m_settings.CityPassEvent;
        if (ActiveEvent is null)
        {
            Log.Error("No active city pass event found");
            return;
        }

        Log.Message($"Loaded active city pass event: {ActiveEvent.EventName}");
        // Sums up in ascending order, as each start needs the end before it: steps of 10, 20 and
        // 30 points start at 0, 10 and 30. The steps are structs, so the array element itself is
        // written; a local copy would lose the sum.
        for (int index = 1; index < Steps.Length; index++)
            Steps[index].StartProgress = Steps[index - 1].EndProgress;
        // The loads are only started here, so listeners to the loaded event may still find no
        // chest pictures.
        ActiveEvent.DefaultTierVisualSet.LoadVisuals();
        ActiveEvent.PremiumTierVisualSet.LoadVisuals();
        EventManager.Global.SendEvent(new CityPassEventLoadedEvent());
    }

    private void OnLevelWon(LevelSuccessEvent evt)
    {
        if (evt.CompletedLevel <= StartLevelThreshold)
            return;

        RewardService.Instance.TryGetLastRewardMultiplier(out int multiplier);
        bool isDoubled = WinStreakManager.Shared.Has2xStreakReward;
        int before = CityPassSavedData.InGameProgress;
        // A multiplier of 3 earns 3 points, or 6 with the streak. Only the earned total moves
        // here; what the screen and the button have shown stays behind until they catch up.
        int after = CityPassSavedData.InGameProgress = before + (isDoubled ? 2 * multiplier : multiplier);
        Log.Message($"Progress: {before} -> {after} | Multiplier: {multiplier} | Streak: {isDoubled} | UI Progress: {CityPassSavedData.UIProgress}");
    }

    private bool HasStep(int index) => index >= 0 && index < Steps.Length;

    private bool Check(int index, string kind)
    {
        if (!HasStep(index))
            Log.Error($"Invalid {kind} index {index}");
        return HasStep(index);
    }
}
