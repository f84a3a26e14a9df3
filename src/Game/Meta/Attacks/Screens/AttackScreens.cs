using System.Numerics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Meta;

/// <summary>The screens of an attack on another town, and the movements that they share.</summary>
public static class AttackScreens
{
    public static void Add(Transform parent)
    {
        AttackUIManager.Add(parent);
        NextOpponentsView.Add(parent);
        ProgressAttackFailedView.Add(parent);
        AttackLoadingScreen.Add(parent);
        NoAttacksPopup.Add(parent);
        ReceivedAttacksView.Add(parent);
        AttackInfoPopup.Add(parent);
    }

    /// <summary>Lets a part come to where it stands now from so far above, and begins with it away.</summary>
    internal static AnchoredPositionAnimation AddSlide(RectTransform part, float away) => part.SceneObject.AddComponent<AnchoredPositionAnimation>(a =>
    {
        a.Target = part;
        a.SetIn(part.AnchoredPosition, 0.2f, JTEase.OutBack);
        a.SetOut(part.AnchoredPosition + new Vector2(0f, away), 0.25f, JTEase.InQuad);
        a.SetState(false);
    });

    /// <inheritdoc cref="AddSlide"/>
    internal static GraphicAlphaAnimation AddFade(UiGraphic part) => part.SceneObject.AddComponent<GraphicAlphaAnimation>(a =>
    {
        a.Target = part;
        a.SetIn(part.Color.A, 0.3f);
        a.SetOut(0f, 0.3f);
        a.SetState(false);
    });

    /// <summary>The place on the screens that covers a point of the town.</summary>
    internal static Vector3 Over(Transform marker)
    {
        SagaCamera camera = DI.Resolve<SagaCamera>();
        return camera.UICamera.PixelToWorld(camera.Camera.WorldToPixel(marker.Position)) with { Z = 0f };
    }
}
