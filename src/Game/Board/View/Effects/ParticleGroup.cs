using System.Numerics;
using JetBrains.Annotations;
using Tallbrook.Board.Model;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Particles;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;

namespace Tallbrook.Board.View;

/// <summary>
/// The particle systems of one effect, which leave by themselves when nothing is seen of them any more. Those of a pool play the
/// whole effect for one caller. The others stay where they are and lend their bursts to everybody.
/// </summary>
public sealed class ParticleGroup : Component
{
    private const float ImmediateSeconds = 0.001f;

    private readonly List<ParticleSystem> m_systems = [];
    private PoolObject? m_poolObject;
    private int m_waitingBursts;

    /// <summary>The first one leads.</summary>
    public IReadOnlyList<ParticleSystem> Systems => m_systems;

    /// <summary>Plays the effect where its object is.</summary>
    public void Play(bool withChildren = true)
    {
        SceneObject.SetActive(true);
        ForEach(withChildren, static system => system.Play(withChildren: false));
    }

    /// <summary>The particles that there are live on.</summary>
    public void Stop(bool withChildren = true) => ForEach(withChildren, static system => system.Stop(withChildren: false));

    [PublicAPI]
    public void StopAndClear(bool withChildren = true)
    {
        Stop(withChildren);
        ForEach(withChildren, static system => system.Clear(withChildren: false));
    }

    [PublicAPI]
    public void StartEmission(bool withChildren = true) => ForEach(withChildren, static system => system.IsEmissionEnabled = true);

    [PublicAPI]
    public void StopEmission(bool withChildren = true) => ForEach(withChildren, static system => system.IsEmissionEnabled = false);

    /// <summary>Plays the effect with its first particles there at once.</summary>
    [PublicAPI]
    public void Simulate()
    {
        Play();
        ForEach(withChildren: true, static system => system.Simulate(ImmediateSeconds));
    }

    /// <summary>Ends when nothing is seen of the effect any more, or with the session; in the next frame at the earliest.</summary>
    [PublicAPI]
    public async Promise WaitForCompletionAsync()
    {
        GameSession? session = GameSession.Current;
        do
        {
            await Promise.NextFrame();
        }
        while (GameSession.Current == session && IsPlaying);
    }

    private bool IsPlaying => m_waitingBursts > 0 || m_systems.Exists(static system => system.IsPlaying);

    /// <param name="poolObject">That of the owner, if a pool lends it.</param>
    internal static ParticleGroup Add(SceneObject owner, ParticleSystemReference reference, PoolObject? poolObject = null) =>
        owner.AddComponent<ParticleGroup>(group =>
        {
            group.m_poolObject = poolObject;
            foreach (ParticleEffect effect in reference.Systems)
                ParticleSystem.Add(new SceneObject(effect.Name, owner.Transform), effect, SortingUtility.BoardEffect);
            owner.GetComponentsInChildren(group.m_systems, includeInactive: true);
        });

    /// <inheritdoc cref="ParticleSystemManager.TryPlaySystemAt"/>
    public void PlayAt(Vector3 position, bool withChildren, int seed, Color? color)
    {
        SceneObject.SetActive(true);
        if (m_poolObject is not null)
            Transform.Position = position;
        int count = withChildren ? m_systems.Count : 1;
        for (int i = 0; i < count; i++)
        {
            ParticleSystem system = m_systems[i];
            if (m_poolObject is not null)
                system.Play(withChildren: false);
            else if (system.IsEmissionEnabled)
                Burst(system, position + system.Transform.Position - m_systems[0].Transform.Position, seed, color);
        }
    }

    protected override void OnCreated()
    {
        // With a seed of its own a system heeds those of the callers.
        foreach (ParticleSystem system in m_systems)
            system.Seed = m_poolObject is null ? 0 : null;
    }

    protected override void OnUpdate()
    {
        if (IsPlaying)
            return;

        if (m_poolObject is not null)
            PrefabPool.ReturnInstance(m_poolObject, showErrors: true);
        else
            SceneObject.SetActive(false);
    }

    private void ForEach(bool withChildren, Action<ParticleSystem> action)
    {
        for (int i = 0; i < (withChildren ? m_systems.Count : 1); i++)
            action(m_systems[i]);
    }

    private void Burst(ParticleSystem system, Vector3 position, int seed, Color? color)
    {
        float delay = system.Effect.StartDelay.Max + (system.Effect.Bursts is [{ } first, ..] ? first.Time : 0f);
        if (delay > ImmediateSeconds)
            BurstLaterAsync(system, position, seed, color, delay).Forget();
        else
            system.BurstAt(position, color, seed: seed);
    }

    private async Promise BurstLaterAsync(ParticleSystem system, Vector3 position, int seed, Color? color, float delay)
    {
        GameSession? session = GameSession.Current;
        m_waitingBursts++;
        await Promise.Wait(delay);
        m_waitingBursts--;
        if (GameSession.Current == session && system.Exists())
            system.BurstAt(position, color, seed: seed);
    }
}
