/*
 * Builds a shop on its own canvas and shows it when an InGameShopOpenRequestEvent arrives. Opening
 * blocks the board's input if a level is running, activates the canvas, refreshes the views and
 * passes on the context of the request. Close undoes the block and hides the canvas. Just the
 * canvas is switched on and off, not the object that carries this component, so a closed shop
 * still hears the next request.
 */
using Tallbrook.Board.Model;
using Tallbrook.Economy.Events;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;
using Tallbrook.Ui;

namespace Tallbrook.Economy;

/// <summary>The shop that opens over a popup or a level when gold is short.</summary>
public sealed class InGameShopManager : BaseShopManager<InGameShopManager>, IEventHandler<InGameShopOpenRequestEvent>
{
    private Canvas m_canvas = null!;
    private DisposableInputBlocker? m_boardBlock;

    public bool IsOpen => m_canvas.SceneObject.ActiveSelf;

    /// <summary>Adds the shop, closed, and the catalogue that both shops show.</summary>
    public static InGameShopManager Add(Transform parent)
    {
        new SceneObject("Catalogue", parent).AddComponent<IAPManager>();
        SceneObject root = new("In-game shop", parent) { Layer = parent.SceneObject.Layer };
        Canvas canvas = root.Transform.AddScreen("Shop", CanvasOrder.Rewards - 50, isActive: false);
        ShopFront.Add(canvas.Transform, bottomBar: 0f);
        canvas.IsOpaque = true;
        Button close = canvas.Transform.AddCloseButton().Pin(Alignment.TopRight, -90f, -ShopFront.TopLine);
        return root.AddComponent<InGameShopManager>(shop =>
        {
            shop.m_canvas = canvas;
            close.Clicked.Add(shop.Close);
        });
    }

    public void OnEventReceived(ref InGameShopOpenRequestEvent evt)
    {
        // A request can come while the shop is open. Blocking again would overwrite the blocker
        // held here, and Close could then no longer dispose the first one.
        if (!IsOpen && GameSession.Current is { IsInitialized: true } session)
            m_boardBlock = session.InputManager.BlockInput(this);
        m_canvas.SceneObject.SetActive(true);
        RefreshLoadedViews();
        SetOpenContext(evt.Context);
        Kit.Play("ui/popup_open");
    }

    public void Close()
    {
        // There is no blocker if the shop was opened without an initialized session.
        m_boardBlock?.Dispose();
        m_boardBlock = null;
        m_canvas.SceneObject.SetActive(false);
        Kit.Play("ui/popup_close");
    }

    protected override void OnEnabled() => EventManager.Global.AddListener<InGameShopOpenRequestEvent>(this);

    protected override void OnDisabled() => EventManager.Global.RemoveListener<InGameShopOpenRequestEvent>(this);
}
