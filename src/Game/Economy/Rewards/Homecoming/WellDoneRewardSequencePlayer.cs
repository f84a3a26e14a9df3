/*
 * Leads the won level's rewards from the result screen into the home widgets, as one step of a
 * larger sequence. AddSequence maps each kind of reward to one widget, fed by the widgets
 * themselves, by the preset list and by a search of the world that is repeated right before
 * playing. The result screen is reached only through global events: it is asked for its rewards
 * and their icons, told to fade, and at last told to hide. In between, each reward plays on its
 * widget, or shrinks away if no widget takes it.
 */
using Tallbrook.Economy.Events;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Ui.Events;

namespace Tallbrook.Economy;

/// <summary>The first step at home after a win: it hands the result screen's rewards to their widgets, and then hides that screen.</summary>
public sealed class WellDoneRewardSequencePlayer : Component, IBlockSequence
{
    private const float SecondsUntilRest = 0.1f;

    private readonly Dictionary<LevelRewardType, WellDoneRewardSequence> m_sequenceMap = [];
    private readonly IconAnimationData m_iconAnimationData = EngineHost.Current.Assets.Get<IconAnimationData>("rewards/homecoming");

    /// <summary>Whether a result screen is up that hasn't handed out its rewards yet.</summary>
    public static bool IsResultWaiting
    {
        get
        {
            // The answer travels back inside the request, which goes out by ref for a listener to
            // fill.
            WellDoneAnimationPlayableRequest request = new();
            EventManager.Global.SendEvent(ref request);
            return request.IsPlayable;
        }
    }

    /// <summary>The steps that the player joins.</summary>
    public Sequence Sequence { get; set; } = null!;

    /// <summary>Seconds in which the result screen fades before the rewards set out.</summary>
    public float RewardAnimationStartDelay { get; set; } = 0.4f;

    public List<WellDoneRewardSequence> Sequences { get; } = [];

    /// <summary>Each kind of reward stays with the first sequence that asks for it.</summary>
    public void AddSequence(WellDoneRewardSequence sequence, bool addToList)
    {
        if (addToList)
            UtilityFunctions.AddIfNotExist(Sequences, sequence);
        // TryAdd makes repeated calls harmless, which matters because every search passes the
        // known widgets in again.
        foreach (LevelRewardType type in sequence.RewardTypes)
            m_sequenceMap.TryAdd(type, sequence);
    }

    public void TryFindAllSequences()
    {
        List<WellDoneRewardSequence> found = [];
        EngineHost.Current.World.FindAll(found, includeInactive: true);
        found.ForEach(sequence => AddSequence(sequence, addToList: true));
    }

    public async Promise TriggerSkipAllSequences()
    {
        // Searching after the wait also reaches widgets that were created in the meantime.
        await Promise.Wait(SecondsUntilRest);
        TryFindAllSequences();
        Sequences.ForEach(sequence => sequence.OnSequenceSkipped());
    }

    public bool CanExecuteSequence() => IsResultWaiting;

    public async Promise ExecuteSequenceAsync()
    {
        try
        {
            TryFindAllSequences();
            LevelSuccessRewardRequest request = new();
            EventManager.Global.SendEvent(ref request);
            // Without rewards there is no fade and no wait, but the finally block still hides the
            // screen.
            if (request.Rewards?.ToArray() is not { } rewards)
                return;

            EventManager.Global.SendEvent(new WellDoneScreenFadeOutAnimationRequest());
            await Promise.Wait(RewardAnimationStartDelay);
            // All rewards set out together, so the step lasts as long as the slowest one.
            await Promise.WhenAll(Array.ConvertAll(rewards, reward => Play(reward.Type)));
        }
        finally
        {
            EventManager.Global.SendEvent(new WellDoneScreenHideRequest());
        }
    }

    public bool WillExecuteBlockAction() => m_sequenceMap.Values.Any(sequence => sequence.WillExecuteBlockAction());

    public void CollectAllSequenceRewards()
    {
        // A widget that owns several kinds stands in the map once for each, and so gets this call
        // as often. Its override has to bear the repeats.
        foreach (WellDoneRewardSequence sequence in m_sequenceMap.Values)
            sequence.CollectAllSequenceRewards();
    }

    protected override void OnCreated()
    {
        // Binding comes first, so that widgets created from now on can find the player. The preset
        // widgets are mapped before any search, and therefore win their kinds over widgets found
        // later.
        DI.Bind(this);
        Sequences.ForEach(sequence => AddSequence(sequence, addToList: false));
        Sequence.AddChildRuntime(this);
        TriggerSkipAllSequences().Forget();
    }

    protected override void OnDestroyed() => DI.Dispose<WellDoneRewardSequencePlayer>();

    private async Promise Play(LevelRewardType type)
    {
        WellDoneRewardRootRequest request = new(type);
        EventManager.Global.SendEvent(ref request);
        if (m_sequenceMap.TryGetValue(type, out WellDoneRewardSequence? sequence) && sequence.CanExecuteSequence())
        {
            await sequence.ExecuteSequence(type, request.Root, request.RootText, m_iconAnimationData);
            return;
        }

        // Reached with no widget for the kind, where sequence is null, or with one that declines
        // and must then show its resting state. The shrinking is not awaited and doesn't prolong
        // the step.
        sequence?.OnSequenceSkipped();
        WellDoneRewardSequence.ShrinkAway(request.Root, request.RootText, m_iconAnimationData);
    }
}
