/*
 * Plays the celebration for a paid upgrade or repair. PlayUpgradeOrRepairAnimation rents a left
 * and a right worker, switches on the building's effects, and sends the pair to two places after
 * another through WorkAt. Then it starts the building's own animation, calls back, and waits out
 * the remaining time. Runs on the same building may overlap, so they share a count in
 * m_buildingActiveAnimationCount, and the effects go off when the last run ends. AddWorkerPools
 * registers the pools of the two worker templates.
 */
using System.Numerics;
using Tallbrook.Economy;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Particles;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;
using Tallbrook.Meta.Events;
using Tallbrook.Ui;

namespace Tallbrook.Meta;

public sealed partial class AttackAnimationManager
{
    private const float CelebrationOrthoSize = 13.86667f;
    private const float RestingPiggyScale = 0.5f;

    /// <summary>
    /// Holds the number of celebrations running on a building. An entry exists only while that
    /// number is above zero.
    /// </summary>
    private readonly Dictionary<Building, int> m_buildingActiveAnimationCount = [];
    private readonly PoolTemplate m_piggyLeftPoolObject = CreateWorker("WorkerLeft", isLeft: true);
    private readonly PoolTemplate m_piggyRightPoolObject = CreateWorker("WorkerRight", isLeft: false);

    [Designer]
    private float m_piggyBaseScale = 0.55f;

    [Designer]
    private float m_piggyAnimationStartDelayMin = 0.1f;

    [Designer]
    private float m_piggyAnimationStartDelayMax = 0.2f;

    [Designer]
    private float m_piggyAnimationRecycleDuration = 1f;

    [Designer]
    private float m_levelUpRevealDelay = 0.5f;

    [Designer]
    private float m_levelUpAnimationDuration = 1f;

    /// <summary>Workers hammer in a cloud of dust, then the building takes the look that its data has already.</summary>
    /// <param name="onAnimationComplete">Called as the look changes, a little before the end.</param>
    public async Promise PlayUpgradeOrRepairAnimation(Building building, bool isRepair, Action? onAnimationComplete)
    {
        m_buildingActiveAnimationCount[building] = m_buildingActiveAnimationCount.GetValueOrDefault(building) + 1;
        if (isRepair)
            EventManager.Global.SendEvent(new BuildingRepairStartedEvent());
        else
            EventManager.Global.SendEvent(new BuildingUpgradeStartedEvent());
        PoolObject[] workers = [RentWorker(m_piggyLeftPoolObject, isRepair), RentWorker(m_piggyRightPoolObject, isRepair)];
        try
        {
            foreach (ParticleSystem effect in building.LevelUpEffects)
            {
                effect.SceneObject.SetActive(true);
                effect.Play();
            }

            // Takes the places in pairs. Five places give the pairs 0-1 and 2-3, and the fifth is
            // left out; with fewer than two, no worker appears and just the reveal follows.
            for (int i = 0; i + 1 < building.PiggyPositions.Count; i += 2)
                await WorkAt(workers, building.PiggyPositions.GetRange(i, 2));
            await Promise.Wait(m_levelUpRevealDelay);
            (isRepair ? building.PlayRepairAnimationAsync() : building.PlayUpgradeAnimationAsync(-1)).Forget();
            // Comes before the event, so the caller's state is already up to date when the
            // listeners run.
            onAnimationComplete?.Invoke();
            EventManager.Global.SendEvent(new BuildingUpgradeOrRepairAnimationCompleteEvent(building));
            // The reveal delay counts towards the duration: with 0.5 and 1 second, another 0.5 is
            // waited here. A duration that isn't longer than the delay ends the run at once.
            if (m_levelUpAnimationDuration > m_levelUpRevealDelay)
                await Promise.Wait(m_levelUpAnimationDuration - m_levelUpRevealDelay);
        }
        finally
        {
            // Stands in the finally block so that workers go back and the count drops even if a
            // step above throws.
            Array.ForEach(workers, PrefabPool.TryReturnInstance);
            EndCelebration(building);
        }
    }

    /// <summary>Shows the two a moment apart, either of them first.</summary>
    public async Promise EnablePiggiesDelayed(PoolObject piggyLeft, PoolObject piggyRight)
    {
        (PoolObject first, PoolObject second) = Chance.Shared.NextSingle() > 0.5f ? (piggyLeft, piggyRight) : (piggyRight, piggyLeft);
        first.SceneObject.SetActive(false);
        second.SceneObject.SetActive(false);
        first.SceneObject.SetActive(true);
        // Picks a point between the two limits: a draw of 0.5 between 0.1 and 0.2 gives 0.15
        // seconds.
        float delay = float.Lerp(m_piggyAnimationStartDelayMin, m_piggyAnimationStartDelayMax, Chance.Shared.NextSingle());
        if (delay > 0f)
            await Promise.Wait(delay);
        second.SceneObject.SetActive(true);
    }

    /// <summary>
    /// The mirroring sits on a child, because WorkAt overwrites the scale of the worker's root with
    /// a uniform one and would undo it there.
    /// </summary>
    private static PoolTemplate CreateWorker(string name, bool isLeft) => new(name, PrefabPool.NeverReturn, worker =>
    {
        Transform facing = new SceneObject("facing", worker.Transform).Transform;
        facing.LocalScale = new Vector3(isLeft ? -1f : 1f, 1f, 1f);
        Transform body = AddPart(facing, "body", "town/worker", Vector2.Zero, Building.EffectOrder + 4);
        AddPart(body, "arm", "town/worker_arm", new Vector2(-0.62f, 1.8f), Building.EffectOrder + 3);
        worker.CustomReference = worker.SceneObject.AddComponent<AnimationCallbackListener>();
        worker.AddAnimator("worker");
        worker.AnimatorKeepAnimatorStateOnDisable = new DataOverride<bool>(false);

        static Transform AddPart(Transform parent, string name, string sprite, Vector2 place, int order)
        {
            Transform part = AreaScene.AddMarker(parent, name, place);
            part.SceneObject.AddComponent<SpriteRenderer>(r => (r.Sprite, r.SortingOrder) = (Kit.GetSprite(sprite), order));
            return part;
        }
    });

    /// <summary>
    /// A pooled worker may have served the other kind of work before, so IsUpgrade is set at every
    /// rental. It stays hidden until WorkAt has placed it.
    /// </summary>
    private static PoolObject RentWorker(PoolTemplate template, bool isRepair)
    {
        PoolObject worker = PrefabPool.Rent(template);
        worker.SceneObject.SetActive(false);
        worker.GetReference<AnimationCallbackListener>()!.IsUpgrade = !isRepair;
        return worker;
    }

    private void AddWorkerPools()
    {
        foreach (PoolTemplate template in (PoolTemplate[])[m_piggyLeftPoolObject, m_piggyRightPoolObject])
            Transform.AddKeptPool(template, maxCapacity: 10);
    }

    /// <summary>
    /// Expects two workers and two places, left before right. The staggered entrance isn't awaited,
    /// so its delay is part of the recycle time: with a delay of 0.2 and a recycle time of 1
    /// second, the second worker is seen for about 0.8. The start delay must stay below the recycle
    /// time, or the second worker would be switched on after it was hidden here.
    /// </summary>
    private async Promise WorkAt(PoolObject[] workers, List<Transform> places)
    {
        foreach ((PoolObject worker, Transform place) in workers.Zip(places))
        {
            worker.Transform.Position = place.Position;
            worker.Transform.LocalScale = new Vector3(GetScale(SagaCamera.CalculatedOrthoSize, m_piggyBaseScale, CelebrationOrthoSize));
        }

        EnablePiggiesDelayed(workers[0], workers[1]).Forget();
        await Promise.Wait(m_piggyAnimationRecycleDuration);
        foreach (PoolObject worker in workers)
        {
            worker.SceneObject.SetActive(false);
            worker.Transform.LocalScale = new Vector3(RestingPiggyScale);
        }
    }

    private void EndCelebration(Building building)
    {
        // With two runs on a building, the first to end brings the count to 1 and leaves the
        // effects on for the other.
        if (--m_buildingActiveAnimationCount[building] > 0)
            return;
        m_buildingActiveAnimationCount.Remove(building);
        foreach (ParticleSystem effect in building.LevelUpEffects)
            effect.SceneObject.SetActive(false);
    }
}
