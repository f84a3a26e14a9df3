/*
 * Builds a pooled level mark from two images of equal size, where the filled one lies over the
 * open one and SetCompleted switches just the filled one.
 */
using System.Numerics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;
using Tallbrook.Ui;

namespace Tallbrook.Meta;

/// <summary>One of the marks that show how far a building has come.</summary>
public sealed class BuildingStepIndicator : Component
{
    private static readonly Vector2 s_size = new(48f, 24f);

    private UiImage m_completedImage = null!;

    public void SetCompleted(bool isCompleted) => m_completedImage.Enabled = isCompleted;

    internal static PoolTemplate CreateTemplate() => new("Step", PrefabPool.NeverReturn, Build, isRect: true);

    private static void Build(PoolObject step)
    {
        step.SceneObject.RectTransform.SizeDelta = s_size;
        step.Transform.AddImage("upgrade/step_open", Vector2.Zero, s_size);
        UiImage done = step.Transform.AddImage("upgrade/step_done", Vector2.Zero, s_size);
        // The card reaches this component through GetReference on the pooled object, so it has to
        // be stored as the custom reference.
        step.CustomReference = step.SceneObject.AddComponent<BuildingStepIndicator>(s => s.m_completedImage = done);
    }
}
