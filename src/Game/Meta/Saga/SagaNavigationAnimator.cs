/*
 * Moves an area's view sideways when the home page changes, to a place computed from the page
 * number and the size of the town's camera.
 */
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui.Events;

namespace Tallbrook.Meta;

/// <summary>Slides an area aside with the home page.</summary>
public sealed class SagaNavigationAnimator : Component, IEventHandler<NavigationPageChangedEvent>
{
    public const int SagaPage = 2;

    [Designer]
    private float m_animationDuration = 0.5f;

    [Designer]
    private JTEase m_ease = JTEase.OutQuint;

    private TweenHandle m_handle;
    private int m_currentPage = SagaPage;

    public void OnEventReceived(ref NavigationPageChangedEvent evt)
    {
        // Without a camera the page is not recorded, so a later event for it is still acted upon.
        if (evt.Page == m_currentPage || CameraTag.Get(SagaScene.CameraId, search: false)?.Camera is not { } camera)
            return;
        m_currentPage = evt.Page;
        m_handle.Kill();
        // With a size of 10, page 1 gives X = 10, page 2 gives 0 and page 3 gives -10. The target
        // is absolute, so a slide cut short adds no drift.
        m_handle = Transform.JTLocalMove(Transform.LocalPosition with { X = camera.OrthographicSize * (SagaPage - evt.Page) }, m_animationDuration, m_ease);
    }

    /// <returns>What slides.</returns>
    internal static Transform Add(Transform area) => new SceneObject("View", area).AddComponent<SagaNavigationAnimator>().Transform;

    protected override void OnCreated() => this.Listen();
}
