/*
 * Keeps track of the pooled icons and shines that the popup uses. Rent notes what it takes in one
 * list, while two maps lead from a kind to its icon and from an icon to its shine. The appear step
 * fills them, the collect step looks icons up and returns them, and ReturnAllPoolObjects takes
 * back whatever is left at cleanup.
 */
using System.Numerics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.Economy;

public sealed partial class RewardAnimationController
{
    /// <summary>
    /// How long a stopped shine stays rented before it goes back.
    /// </summary>
    private const float ShineFadeSeconds = 0.1f;

    /// <summary>
    /// Holds rented icons and shines alike, but not icons handed in by SetRewardPoolObjects;
    /// Cleanup returns those through the map of kinds.
    /// </summary>
    private readonly List<PoolObject> m_inUsePoolObjects = [];

    /// <summary>The icon that shows each kind.</summary>
    private readonly Dictionary<RewardType, PoolObject> m_rewardPoolObjects = [];

    /// <summary>The shine behind each icon.</summary>
    private readonly Dictionary<PoolObject, PoolObject> m_rewardShinePoolObjects = [];

    /// <summary>Takes the icons of a caller that shows the rewards itself. They go back to their pools from here.</summary>
    public void SetRewardPoolObjects(IReadOnlyList<PoolObject> poolObjects, IReadOnlyList<Reward> rewards)
    {
        // Icon i must show reward i, and there may not be more icons than rewards. These icons get
        // no shine, so the shine methods pass over them.
        m_rewardPoolObjects.Clear();
        m_rewardShinePoolObjects.Clear();
        foreach ((int index, PoolObject icon) in poolObjects.Index())
            Register(rewards[index].Type, icon);
    }

    public PoolObject GetPoolObject() => Rent(CollectIcon.Template);

    public PoolObject GetShinePoolObject() => Rent(s_shine);

    /// <summary>An icon that shows the reward, with a shine behind it that doesn't play yet.</summary>
    public PoolObject GetPoolObject(Reward reward, Vector3 position, Vector3 scale, Transform newParent)
    {
        PoolObject icon = GetPoolObject();
        CollectIcon view = (CollectIcon)icon.CustomReference!;
        view.SetData(LiveOpsTournamentUtility.ToCollectIconData(reward));
        // The parent comes first, because the position set next is the world place where the icon
        // starts.
        icon.Transform.SetParent(newParent, keepWorldPlace: false);
        (icon.Transform.Position, icon.Transform.LocalScale) = (position, scale);
        Register(reward.Type, icon);

        // As a child of the icon's view, the shine moves and scales along with it.
        PoolObject shine = m_rewardShinePoolObjects[icon] = GetShinePoolObject();
        shine.Transform.SetParent(view.ShineParent, keepWorldPlace: false);
        (shine.Transform.LocalPosition, shine.Transform.LocalScale) = (Vector3.Zero, Vector3.One);
        return icon;
    }

    /// <summary>
    /// Serves icons and shines; only an icon has a text anchor to reset. The scale is set back
    /// because the animations change it. The entry in the map of kinds stays until that map is
    /// cleared.
    /// </summary>
    public void ReturnPoolObject(PoolObject poolObject)
    {
        PrefabPool.TryReturnInstance(poolObject);
        poolObject.Transform.LocalScale = Vector3.One;
        m_inUsePoolObjects.Remove(poolObject);
        (poolObject.CustomReference as CollectIcon)?.ResetTextAnchorPosition();
    }

    public void ReturnAllPoolObjects()
    {
        // Each return removes an entry from the list, so this takes the last one until none is
        // left instead of enumerating.
        while (m_inUsePoolObjects.Count > 0)
            ReturnPoolObject(m_inUsePoolObjects[^1]);
        m_rewardShinePoolObjects.Clear();
    }

    public void PlayShineParticle(PoolObject poolObject) => (m_rewardShinePoolObjects.GetValueOrDefault(poolObject)?.CustomReference as ParticleImage)?.Play();

    /// <summary>
    /// The shine is looked up after the delay, so nothing plays if it has been taken away
    /// meanwhile.
    /// </summary>
    public async Promise PlayShineParticleAfter(float delay, PoolObject poolObject)
    {
        await Promise.Wait(delay);
        PlayShineParticle(poolObject);
    }

    public async Promise StopAndReturnShineParticle(PoolObject poolObject)
    {
        if (!m_rewardShinePoolObjects.TryGetValue(poolObject, out PoolObject? shine))
            return;

        ((ParticleImage)shine.CustomReference!).Stop();
        await Promise.Wait(ShineFadeSeconds);
        // A cleanup during the wait may have returned the shine and cleared the map. Only a
        // successful removal returns it here, so it doesn't go back twice.
        if (m_rewardShinePoolObjects.Remove(poolObject))
            ReturnPoolObject(shine);
    }

    private PoolObject Rent(PoolTemplate template)
    {
        m_inUsePoolObjects.Add(PrefabPool.Rent(template));
        return m_inUsePoolObjects[^1];
    }

    /// <summary>
    /// The first icon of a kind stays registered and a second is only logged, which is why the
    /// popup merges rewards by kind beforehand.
    /// </summary>
    private void Register(RewardType type, PoolObject icon)
    {
        if (!m_rewardPoolObjects.TryAdd(type, icon))
            Log.Error($"Reward pool object already exists for {type}", this);
    }
}
