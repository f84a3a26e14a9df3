/*
 * Lets a camera draw the content and the particle systems into a texture of its own. OnStart
 * either runs WarmUpAsync or, where that is not needed, destroys the object at once. WarmUpAsync
 * waits, activates the content, has ShowParticlesAsync play the particles and put them back, waits
 * again and destroys the object, upon which OnDestroyed frees the texture.
 */
using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Particles;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.Framework.Render;

/// <summary>Draws content and effects where nobody sees them, so that the driver knows them later. Then it leaves with its object.</summary>
public sealed class ShaderWarmUpRenderer : Component
{
    private const int ParticleCount = 10;

    private RenderTexture? m_rt;

    public Camera Camera { get; set; } = null!;

    public int FramesToWait { get; set; } = 3;

    public int FramesToWaitAfterParticles { get; set; } = 2;

    public int FramesToRender { get; set; } = 1;

    public int FramesToWaitAfter { get; set; } = 2;

    /// <summary>Inactive until it is drawn.</summary>
    public SceneObject ContentRoot { get; set; } = null!;

    public List<SceneObject> ParticleRoots { get; } = [];

    /// <summary>Android's drivers keep what they have prepared.</summary>
    internal bool IsNeeded { get; set; } = !ApplicationUtility.IsAndroid;

    protected override void OnStart()
    {
        if (IsNeeded)
            WarmUpAsync().Forget();
        else
            SceneObject.Destroy();
    }

    protected override void OnDestroyed() => m_rt?.DestroyNow();

    private async Promise WarmUpAsync()
    {
        Camera.Target = m_rt = new RenderTexture("shader warm-up", 256, 512);
        await Promise.WaitFrames(FramesToWait);
        // The object may have been destroyed during the wait, and then there is nothing left to
        // show.
        if (!this.Exists())
            return;
        ContentRoot.SetActive(true);
        await ShowParticlesAsync();
        await Promise.WaitFrames(FramesToWaitAfter);
        // Detached first, because destroying the object also destroys the texture the camera draws
        // into.
        Camera.Target = null;
        SceneObject.Destroy();
    }

    private async Promise ShowParticlesAsync()
    {
        List<ParticleSystem> systems = [];
        foreach (SceneObject root in ParticleRoots)
            root.GetComponentsInChildren(systems, includeInactive: true);
        // Must be collected before Play below changes the answer. These alone are stopped again,
        // so systems that were already playing go on.
        List<ParticleSystem> resting = systems.FindAll(static system => !system.IsPlaying);
        foreach (ParticleSystem system in systems)
        {
            system.Play(withChildren: false);
            system.Emit(ParticleCount);
            system.Simulate(0.001f);
            // Trails need a way.
            system.Transform.Position += Vector3.One;
        }

        await Promise.Yield();
        systems.ForEach(static system => system.Transform.Position -= Vector3.One);
        // The yield above counts as one of the frames to wait, so the defaults give Max(2 - 1, 0)
        // + 1 = 2 more. A setting of 0 doesn't shorten the frames to render.
        await Promise.WaitFrames(Math.Max(FramesToWaitAfterParticles - 1, 0) + FramesToRender);
        resting.ForEach(static system => system.Stop(withChildren: false));
        systems.ForEach(static system => system.Clear(withChildren: false));
    }
}
