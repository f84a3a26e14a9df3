using Tallbrook.Economy;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;
using Tallbrook.Meta.Events;

namespace Tallbrook.Meta;

public sealed partial class AttackDataManager
{
    private const string HeartbeatKey = "attack_session_start_time";
    private const float HeartbeatSeconds = 30f;
    private const float IdleChanceMultiplier = 1.5f;
    private const int MostRevengeTargets = 6;
    private const int FirstLevelAtFullChance = 21;

    /// <summary>By then nothing is left to attack; a damaged date could mean a million.</summary>
    private const int MostIdleHours = 14 * 24;

    /// <summary>Before this run. The town may load long after its start, when the player leaves the league.</summary>
    private int m_hoursClosed;

    private bool m_didExecuteIdleAttacks;

    /// <summary>Shields draw attacks, and ruins spare the player a little.</summary>
    public static float GetAttackChance(int demolishedCount) =>
        Math.Max((0.1f * Math.Clamp(UserInventory.Default.ShieldCount, 1, 3)) - (0.01f * demolishedCount), 0f);

    /// <summary>Decides whether somebody attacks the player now.</summary>
    /// <param name="certainSuccess">He has found a building that no shield covers.</param>
    public bool EvaluateAttack(out bool certainSuccess, float attackChanceMultiplier)
    {
        certainSuccess = false;
        int shields = UserInventory.Default.ShieldCount;
        if (GetRevengeTargetCount() >= MostRevengeTargets && shields == 0)
            return false;
        if (!DI.TryResolve<BuildingManager>(out BuildingManager? buildings) || buildings.City is null)
            return false;

        int demolished = buildings.GetDemolishedBuildingCount();
        int candidates = buildings.GetBuildingCount(demolished + buildings.GetNonAttackableBuildingCount());
        float chance = GetAttackChance(demolished) * attackChanceMultiplier * (UserInventory.Default.MaxReachedLevelValue < FirstLevelAtFullChance ? 0.5f : 1f);
        bool attacks = RandomCache.NextBool(chance);
        Log.Message($"Should Attack: {attacks} - Building Count: {candidates} - Attack Chance: {chance}");
        if (!attacks || !AttackManager.IsUnlocked)
            return false;

        if (shields < candidates)
        {
            float uncovered = 1f - ((float)shields / candidates);
            certainSuccess = RandomCache.NextBool(uncovered);
            Log.Message($"Certain Success: {certainSuccess} - Attack Success Chance: {uncovered}");
        }
        else
        {
            Log.Message($"Certain Success: {certainSuccess} - Shield Count: {shields} - Building Count: {candidates}");
        }

        return true;
    }

    /// <summary>Makes up for the time that the game was closed, with one attempt an hour. Only the first call of a run does.</summary>
    public async Promise TryExecuteIdleAttacksAsync()
    {
        await Promise.WaitUntil(DI.CanResolve<BuildingManager>);
        await DI.Resolve<BuildingManager>().WaitForInitialization();
        if (m_didExecuteIdleAttacks)
            return;
        m_didExecuteIdleAttacks = true;
        Log.Message($"Elapsed Hours: {m_hoursClosed}");
        await Promise.WaitUntil(DI.CanResolve<AttackManager>);
        for (int hour = 0; hour < Math.Min(m_hoursClosed, MostIdleHours); hour++)
            AttackManager.TryAttack(canTrySecondary: false, IdleChanceMultiplier);
    }

    /// <summary>Notes again and again that the game runs, so that the next start knows how long it didn't.</summary>
    public async Promise StartSessionTimeSave()
    {
        if (Config.Get<long>(HeartbeatKey) is > 0 and long lastHeartbeat)
            m_hoursClosed = (int)MathF.Round((float)((double)(TimeUtility.UnixMilliseconds - lastHeartbeat) / TimeSpan.MillisecondsPerHour));
        while (this.Exists())
        {
            Config.Set(HeartbeatKey, TimeUtility.UnixMilliseconds);
            await Promise.Wait(HeartbeatSeconds);
        }
    }

    public void OnEventReceived(ref SagaSceneLoadedEvent evt)
    {
        if (AttackManager.CanBeAttacked)
            TryExecuteIdleAttacksAsync().Forget();
    }
}
