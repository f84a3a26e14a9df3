using Tallbrook.Economy.Events;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;

namespace Tallbrook.Economy;

/// <summary>Lets the button on its object open the shop above whatever shows.</summary>
public sealed class InGameShopTrigger : Component
{
    private ShopOpenContext m_context;

    public void SetContext(ShopOpenContext context) => m_context = context;

    protected override void OnCreated() =>
        SceneObject.GetComponent<Button>()!.Clicked.Add(() => EventManager.Global.SendEvent(new InGameShopOpenRequestEvent(m_context)));
}
