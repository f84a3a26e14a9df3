/*
 * Builds the loading screen's objects and hands them to the component. The component sits on the
 * outer node and everything visible on a canvas beneath it, so switching the canvas off leaves the
 * component itself active. The fields are filled while the component is being added, because
 * OnCreated already reads them.
 */
using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Ui;

public sealed partial class LoadingScreen
{
    /// <summary>Above every screen and popup.</summary>
    internal const int SortingOrder = 30_000;

    private static readonly string[] s_pictures = ["morning_quay", "market_square", "garden_bridge", "evening_harbour"];

    public static LoadingScreen Add(Transform parent, Camera camera)
    {
        SceneObject node = new("LoadingScreen", parent);
        Canvas canvas = UiParts.AddCanvas("Loading", camera, node.Transform);
        canvas.SortingOrder = SortingOrder;
        // Shared by the pictures, so that one change of the mask holds for whichever of them is
        // shown.
        Material mask = new(Shaders.Iris);
        SceneObject[] pictures = [.. s_pictures.Select(name => LoadingParts.AddPicture(canvas.Transform, "backgrounds/" + name, mask).SceneObject)];
        foreach (SceneObject picture in pictures[1..])
            picture.SetActive(false);
        RectTransform logo = LoadingParts.AddLogo(canvas.Transform);
        RectTransform foot = LoadingParts.AddFoot(canvas.Transform);
        LoadingScreenDumen wheel = LoadingParts.AddWheel(foot);
        LoadingTextAnimation.Add(foot).PlaysWhenEnabled = true;
        return node.AddComponent<LoadingScreen>(s =>
        {
            s.m_activationTrigger = LoadingScreenTask.SharedTrigger;
            s.m_canvas = canvas;
            s.m_canvasGroup = canvas.SceneObject.AddComponent<CanvasGroup>();
            s.m_mask = mask;
            s.m_loadingScreens = pictures;
            s.m_components = [wheel];
            s.m_allTextAnimations = [AddPop(logo), AddPop(foot)];
        });
    }

    private static LocalScaleAnimation AddPop(RectTransform part) => part.SceneObject.AddComponent<LocalScaleAnimation>(a =>
    {
        a.Target = part;
        // AnimateTexts starts it, together with a show or a hide.
        a.StartOnAwake = false;
        a.SetIn(Vector3.One, 0.3f, JTEase.OutBack);
        // Shrinks width and height to zero and leaves the depth at one.
        a.SetOut(Vector3.UnitZ, 0.1f, JTEase.InQuad);
    });
}
