using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Render;
using Tallbrook.Ui;

namespace Tallbrook.Meta;

/// <summary>The scene that hosts the town beside the home screen. The areas are scene prefabs of their own.</summary>
public static class SagaScene
{
    /// <summary>The object layer that the town's camera draws.</summary>
    public const string Layer = "Saga";

    public const string CameraId = "MainSaga";

    public static void Build(SceneObject root)
    {
        root.Layer = ObjectLayers.IndexOf(Layer);
        SceneObject eye = new("Camera", root.Transform);
        eye.Transform.LocalPosition = new Vector3(0f, 0f, -10f);
        // On tall views the town slides a little further than the pages.
        eye.AddComponent<Camera>(c =>
        {
            c.CullingMask = ObjectLayers.Mask(Layer);
            c.Background = Kit.PageBlue;
        });
        eye.AddComponent<CameraTag>(t => t.CameraId = CameraId);
        SagaCamera camera = eye.AddComponent<SagaCamera>();

        SceneObject host = new("Host", root.Transform);
        host.AddComponent<BuildingManager>();
        host.AddComponent<AttackAnalyticsManager>();
        host.AddComponent<AttackDataManager>();
        host.AddComponent<AttackManager>();
        AttackFeedbackManager.Add(root.Transform);
        AttackAnimationManager.Add(root.Transform);
        SagaSceneHandler handler = SagaSceneHandler.Add(host, AreaCatalog.Default);
        SagaManager.Add(host, handler, camera);
    }
}
