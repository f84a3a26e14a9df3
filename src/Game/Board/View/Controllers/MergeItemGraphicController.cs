/*
 * Turns an item's template into a graphic by handing the icon to StaticSpriteGraphicController. As
 * that controller creates the graphic, sorting, colour and release are passed on to it too, while
 * position, rotation and scale are handled by the base class.
 */
using Tallbrook.Board.Model;
using Tallbrook.Engine.Graphics;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.View;

/// <summary>Draws an item by its icon, with the help of the controller of single pictures.</summary>
public sealed class MergeItemGraphicController : BaseGraphicController<MergeItemGraphicController>
{
    private StaticSpriteGraphicController m_staticGraphicController = null!;

    public override int ControllerId => 1;

    public override void ResolveDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.ResolveDependencies(session, boardContainer, sceneContainer);
        m_staticGraphicController = boardContainer.Resolve<StaticSpriteGraphicController>();
    }

    /// <summary>
    /// The item plays no part: the look depends on the template alone.
    /// </summary>
    public override ref Graphic CreateGraphic(ItemTemplate template, out GraphicHandle gHandle, Item item) =>
        ref CreateStaticGraphic(template, out gHandle);

    /// <summary>
    /// The template must have an icon. Its size is fixed at 1, so only IconScale varies between
    /// templates.
    /// </summary>
    public ref Graphic CreateStaticGraphic(ItemTemplate template, out GraphicHandle gHandle) =>
        ref m_staticGraphicController.CreateGraphic(template.Icon!, size: 1, template.IconScale, usesShadow: true, out gHandle);

    public override void UpdateSorting(GraphicHandle handle) => m_staticGraphicController.UpdateSorting(handle);

    public override void SetColor(GraphicHandle handle, Color color) => m_staticGraphicController.SetColor(handle, color);

    /// <summary>
    /// The base version is not called here; release is left wholly to the other controller.
    /// </summary>
    public override void ReleaseGraphicContent(ref Graphic graphic) => m_staticGraphicController.ReleaseGraphicContent(ref graphic);
}
