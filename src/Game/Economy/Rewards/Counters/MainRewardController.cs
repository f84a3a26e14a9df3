using JetBrains.Annotations;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Economy;

/// <summary>
/// Lets rewards fly into the counters of the home screen. Whoever grants one adds it to the counter and to its pending
/// amount; the text leaves that out until the icons land. A popup grants inside <see cref="HoldBack(Action)"/>, and lets
/// <see cref="PlayRewardAnimationsAsync"/> show it when it has gone.
/// </summary>
public sealed partial class MainRewardController : WellDoneRewardSequence
{
    private const float PulseScale = 1.05f;

    private readonly List<LevelRewardAnimationData> m_rewardAnimationData = [];
    private readonly List<PoolObject> m_objectsInUse = [];
    private readonly HashSet<LevelRewardType> m_activeRewardTypeAnimations = [];
    private bool m_didStartAnimation;

    /// <summary>Where icons appear unless a caller says otherwise.</summary>
    public Transform AnimStartRef { get; set; } = null!;

    public ParticleImage? SpawnVfx { get; set; }

    public float DelayBetweenRewards { get; set; } = 0.25f;

    public bool HasReward => m_rewardAnimationData.Exists(entry => entry.Pending > 0);

    public static LevelRewardType GetRewardType(RewardType rewardType) => rewardType switch
    {
        RewardType.Gold => LevelRewardType.Gold,
        RewardType.Ticket => LevelRewardType.Ticket,
        _ => throw new ArgumentOutOfRangeException(nameof(rewardType)),
    };

    /// <summary>
    /// Takes one more counter. Those that play the level's rewards themselves leave its type out of
    /// <see cref="WellDoneRewardSequence.RewardTypes"/>.
    /// </summary>
    public void AddEntry(LevelRewardAnimationData entry)
    {
        m_rewardAnimationData.Add(entry);
        RewardTargets.Add(new(entry.Type, entry.EndTarget));
    }

    public LevelRewardAnimationData GetRewardAnimationData(LevelRewardType type) =>
        m_rewardAnimationData.Find(entry => entry.Type == type) ?? throw new KeyNotFoundException($"No reward animation data found for {type}");

    public override bool CanExecuteSequence() => !m_didStartAnimation && HasReward;

    public override void CollectAllSequenceRewards() => m_rewardAnimationData.ForEach(Settle);

    public override async Promise ExecuteSequence(LevelRewardType rewardType, Transform? root, IText? rootText, IconAnimationData animData)
    {
        // Gold comes as coins instead.
        if (rewardType == LevelRewardType.Gold)
        {
            ShrinkAway(root, rootText, animData);
            root = null;
        }
        else
        {
            await base.ExecuteSequence(rewardType, root, rootText, animData);
        }

        await PlaySingleRewardCollectAnimation(rewardType, root, isAllSpawn: false);
    }

    /// <summary>Shows what is pending, after any such animation of the type that is running.</summary>
    /// <param name="isAllSpawn">Without it only gold has icons.</param>
    public async Promise PlaySingleRewardCollectAnimation(LevelRewardType type, Transform? root, bool isAllSpawn)
    {
        // Of several that wait, only one may go on.
        while (m_activeRewardTypeAnimations.Contains(type))
            await Promise.Yield();

        LevelRewardAnimationData entry = GetRewardAnimationData(type);
        m_activeRewardTypeAnimations.Add(type);
        await Promise.Wait(PlayRewardAnimation(entry, root, noSpawn: type != LevelRewardType.Gold && !isAllSpawn));
        m_activeRewardTypeAnimations.Remove(type);
        Settle(entry);
    }

    /// <summary>Grants the amount and shows it.</summary>
    public async Promise PlaySingleRewardCollectAnimation(LevelRewardType type, int rewardAmount, Transform? root, bool isAllSpawn)
    {
        while (m_activeRewardTypeAnimations.Contains(type))
            await Promise.Yield();

        LevelRewardAnimationData entry = GetRewardAnimationData(type);
        entry.DataVariable?.Add(rewardAmount);
        entry.Pending += rewardAmount;
        await PlaySingleRewardCollectAnimation(type, root, isAllSpawn);
    }

    /// <inheritdoc cref="PlaySingleRewardCollectAnimation(LevelRewardType, int, Transform?, bool)"/>
    [PublicAPI]
    public async Promise PlaySingleRewardCollectAnimation(RewardType type, int rewardAmount, Transform? root, bool isAllSpawn) =>
        await PlaySingleRewardCollectAnimation(GetRewardType(type), rewardAmount, root, isAllSpawn);

    public async Promise WaitForRewardCollectAnimation(LevelRewardType type) => await Promise.WaitUntil(() => !m_activeRewardTypeAnimations.Contains(type));

    /// <summary>Until nothing flies any more that the next popup would cover.</summary>
    public async Promise WaitForRewardCollectAnimations() => await Promise.WaitUntil(() => m_activeRewardTypeAnimations.Count == 0);

    /// <summary>Grants gold or tickets inside this call and shows them, whatever else is running.</summary>
    public async Promise PlayAnimation(Reward reward, Transform? root)
    {
        LevelRewardAnimationData entry = GetRewardAnimationData(GetRewardType(reward.Type));
        entry.DataVariable?.Add(reward.Amount);
        entry.Pending = reward.Amount;
        await Promise.Wait(PlayRewardAnimation(entry, root, noSpawn: false));
        Settle(entry);
    }

    /// <summary>Leaves what the action grants out of the counters until <see cref="PlayRewardAnimationsAsync"/> shows it.</summary>
    public void HoldBack(Action grant)
    {
        int[] before = [.. m_rewardAnimationData.Select(static entry => entry.Count)];
        grant();
        for (int i = 0; i < before.Length; i++)
            m_rewardAnimationData[i].Pending += m_rewardAnimationData[i].Count - before[i];
        HoldBackPending();
    }

    /// <summary>Shows everything that is pending, one kind after the other.</summary>
    public async Promise PlayRewardAnimationsAsync()
    {
        HoldBackPending();
        m_didStartAnimation = true;
        foreach (LevelRewardAnimationData entry in m_rewardAnimationData.ToArray())
        {
            if (entry.Pending > 0)
            {
                m_activeRewardTypeAnimations.Add(entry.Type);
                await Promise.Wait(PlayRewardAnimation(entry, null, noSpawn: false) + DelayBetweenRewards);
                m_activeRewardTypeAnimations.Remove(entry.Type);
            }

            Settle(entry);
        }
    }

    public void ReturnAll()
    {
        m_objectsInUse.ForEach(FlyingIcons.Return);
        m_objectsInUse.Clear();
    }

    /// <summary>Gives every counter something to show, to look at the animation.</summary>
    [PublicAPI]
    public void PrepareForAnimation() => m_rewardAnimationData.ForEach(entry => entry.Pending = 100);

    protected override void OnCreated()
    {
        DI.Bind(this);
        base.OnCreated();
    }

    protected override void OnEnabled()
    {
        // Without a result screen, as after the program has ended on one, nobody would ever show what is pending.
        if (WellDoneRewardSequencePlayer.IsResultWaiting)
            HoldBackPending();
        else
            CollectAllSequenceRewards();
    }

    protected override void OnDisabled()
    {
        if (EngineHost.Current.IsQuitting)
            return;

        m_didStartAnimation = false;
        ReturnAll();
        CollectAllSequenceRewards();
    }

    protected override void OnDestroyed() => DI.Dispose<MainRewardController>();

    private static void Settle(LevelRewardAnimationData entry)
    {
        entry.Pending = 0;
        entry.AttachConsumer();
        entry.Animator.SetAnimatorEnabled(true);
    }

    private static void HoldBack(LevelRewardAnimationData entry)
    {
        entry.DetachConsumer();
        entry.PrepareForAnimation();
    }

    private void HoldBackPending()
    {
        foreach (LevelRewardAnimationData entry in m_rewardAnimationData)
        {
            if (entry.Pending > 0)
                HoldBack(entry);
            else
                entry.AttachConsumer();
        }
    }
}
