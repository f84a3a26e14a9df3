/*
 * Handles the life of spawners from their goal entry to their last hit. OnComponentAlive
 * subscribes to each item's events and adds its load to the goal counter. Link and bomb damage
 * both go through ReceiveDamage, which lowers the stored lives at once and leaves picture, sound
 * and bursts to ReceiveDamageAsync in the next frame. When no lives are left, that method starts
 * ReleaseAsync and destroys the item. Idle events take a separate path, which triggers a puppet's
 * animation after a random delay.
 */
using System.Numerics;
using Tallbrook.Board.Events;
using Tallbrook.Board.Flow;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Board.View;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Platform;

namespace Tallbrook.Board.Obstacles;

/// <summary>Wears spawners down. What they hold belongs to its goal from the start, and flies out with their last life.</summary>
public sealed partial class ItemSpawnComponentManager :
    ComponentSystem<ItemSpawn>,
    IEventHandler<LinkDamageEvent>,
    IEventHandler<BombDamageEvent>,
    IEventHandler<ItemSpawnIdleStartEvent>,
    IEventHandler<InitializeGraphicsEvent>
{
    private static readonly int s_idle = AnimatorHash.Of("idle");

    /// <summary>For each hit and each landing.</summary>
    [Designer]
    private Feedback? m_birdFlyEndHaptic;

    [Designer(Min = 0)]
    private float m_minIdlePlayDelay = 3.5f;

    [Designer(Min = 0)]
    private float m_maxIdlePlayDelay = 5.5f;

    /// <summary>
    /// Read once in ResolveDependencies, so the controller has to be bound to it before then.
    /// </summary>
    [Designer]
    private AssetPointerSO m_particleControllerPointer = null!;

    /// <summary>The first is for the last life.</summary>
    [Designer]
    private Sprite[] m_woodyHouseSprites = [];

    private GraphicManager m_graphicManager = null!;
    private WinConditionManager m_winConditionManager = null!;
    private MultiLevelParticleController m_particleController = null!;

    public override void ResolveDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.ResolveDependencies(session, boardContainer, sceneContainer);
        m_graphicManager = boardContainer.Resolve<GraphicManager>();
        m_winConditionManager = boardContainer.Resolve<WinConditionManager>();
        m_particleController = m_particleControllerPointer.GetValue<MultiLevelParticleController>();
        // Halves round up: a height of 6 gives 4.5 and so 5, where the default rounding would give
        // 4.
        m_assumedHitCountPerItem = (int)Math.Round(session.Level.Height * AssumedFallShare, MidpointRounding.AwayFromZero);
    }

    /// <summary>
    /// Reports the damage as received even if no lives were left to take. Bomb damage leaves such a
    /// result out.
    /// </summary>
    public void OnEventReceived(ref LinkDamageEvent evt)
    {
        ReceiveDamage(ref evt);
        evt.Result |= DamageResult.Received;
    }

    public void OnEventReceived(ref BombDamageEvent evt) => ReceiveDamage(ref evt);

    /// <summary>
    /// Passing the number of sprites picks the last one, the look of an unharmed spawner.
    /// </summary>
    public void OnEventReceived(ref InitializeGraphicsEvent evt) => ShowLives(evt.Item, m_woodyHouseSprites.Length);

    /// <summary>Only spawners that are puppets idle.</summary>
    public void OnEventReceived(ref ItemSpawnIdleStartEvent evt)
    {
        if (FindGraphic(evt.TargetItem) is not SkeletalAnimatorHelper puppet)
            return;
        // Drawn anew for each idle, so that spawners don't move in step. The defaults give 3500 to
        // 5500 milliseconds.
        float seconds = Session.Random.GetFloat(m_minIdlePlayDelay, m_maxIdlePlayDelay);
        DelayedSetIdle(TimeUtility.SecToMs(seconds), evt.TargetItem, puppet, evt.Layer).Forget();
    }

    protected override void OnComponentAlive(ref ComponentAliveEvent<ItemSpawn> evt)
    {
        EventManager.AddItemListener<LinkDamageEvent>(this, evt.Item, Priority.Critical);
        EventManager.AddItemListener<BombDamageEvent>(this, evt.Item, Priority.Critical);
        EventManager.AddItemListener<ItemSpawnIdleStartEvent>(this, evt.Item);
        EventManager.AddItemListener<InitializeGraphicsEvent>(this, evt.Item);
        ItemSpawnData data = ItemManager.GetComponent<ItemSpawnData>(evt.Item).Value;
        // A negative index means that there is no counter to raise, and the load is then left out.
        int goal = m_winConditionManager.GetOrAllocateIndex(GetItemTemplate(data.TargetChain).ChainId, GoalFlags.None);
        if (goal < 0)
            return;
        m_winConditionManager.GetCounter(goal) += data.Count;
        m_winConditionManager.UpdateGoalView();
    }

    protected override void DisposeInternal()
    {
        base.DisposeInternal();
        // Flights that outlast the session no longer remove their own entries.
        m_slotInUseForSpawnItems.Clear();
        m_graphicManager = null!;
    }

    private void ReceiveDamage<T>(ref T evt)
        where T : struct, IEvent, IDamageEvent
    {
        // Set before any check, so the event counts as consumed even when the spawner takes no
        // damage.
        evt.IsConsumed = true;
        Item item = evt.TargetItem;
        if (!item.IsValid || !ItemManager.TryGetComponent(item, out ComponentAccess<ItemSpawnData> data) || data.Value.Lives < 1)
            return;
        // Takes no more than the lives that are left and leaves the rest in the event: damage 5
        // against 2 lives takes 2 and passes on 3.
        int taken = Math.Min(evt.Damage, data.Value.Lives);
        evt.Damage -= taken;
        data.Value.Lives -= taken;
        // Passes a copy, so each of several hits in one frame shows the lives that it left itself.
        // Only one can bring them to 0, since later hits return above; the load is thus released
        // once.
        ReceiveDamageAsync(item.Template.GetComponent<ItemSpawn>(), item, data.Value).Forget();
        // Decides only about level, haptics and level event. The damage has been dealt by now.
        if (!Session.ReportHit(item))
            return;
        item.Data.Level--;
        m_birdFlyEndHaptic?.Play();
        EventManager.SendEvent(new OnItemLevelChanged(item));
    }

    /// <summary>The load is owed to the goal, so it comes out whatever has become of the spawner or its picture meanwhile.</summary>
    private async Promise ReceiveDamageAsync(ItemSpawn component, Item item, ItemSpawnData data)
    {
        GameSession session = Session;
        // Read before the wait, after which the item may no longer be there to ask.
        Vector3 position = session.BoardViewManager.GetSlotWorldPosition(item.Address.Slot);
        if (!await session.NextFrameAsync())
            return;
        // Twice makes the burst as dense as it is meant to be.
        m_particleController.Play(data.Lives, position);
        m_particleController.Play(data.Lives, position);
        if (data.Lives > 0)
        {
            ShowLives(item, data.Lives);
            session.AudioManager.QueueAudio(component.DamagedAudioClip);
            return;
        }

        // Starts its first search before the item is destroyed, so a spawner that is still there
        // keeps its own cell from counting as empty.
        ReleaseAsync(position, data).Forget();
        session.AudioManager.QueueAudio(component.DestroyedAudioClip);
        if (item.IsValid)
            ItemManager.DestroyItem(item);
    }

    /// <summary>
    /// One life shows sprite 0, and surplus lives show the last: with 3 sprites, 5 lives give index
    /// 2. Zero lives would give -1, so callers pass at least 1 unless there are no sprites.
    /// </summary>
    private void ShowLives(Item item, int lives)
    {
        if (FindGraphic(item) is PoolObject { SelfRenderer: SpriteRenderer picture } && m_woodyHouseSprites.Length > 0)
            picture.Sprite = m_woodyHouseSprites[Math.Min(lives, m_woodyHouseSprites.Length) - 1];
    }

    /// <summary>
    /// Null for an invalid item or one without a picture. Callers match on a type, so null makes
    /// them do nothing.
    /// </summary>
    private EngineObject? FindGraphic(Item item) =>
        item.IsValid && m_graphicManager.TryGetOwnedHandle(item, out GraphicHandle handle) ? m_graphicManager.GetGraphic(handle).Target : null;

    private async Promise DelayedSetIdle(long delay, Item item, SkeletalAnimatorHelper puppet, int layer)
    {
        // The item may have gone or the layer faded out during the delay.
        if (await Session.WaitAsync(TimeUtility.MsToSecF(delay)) && item.IsValid && puppet.Animator.GetLayerWeight(layer) > 0f)
            puppet.Animator.SetTrigger(s_idle);
    }
}
