using Tallbrook.Economy.Events;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Core;

namespace Tallbrook.Economy;

/// <summary>Special pieces to start levels with.</summary>
public sealed class PreLevelBoosterItemDefinition : PurchasableItemDefinition
{
    /// <summary>Which of the boosters it is.</summary>
    [Designer]
    public int Index { get; set; }

    public override void OnPurchase()
    {
        DataVariable.Add(PackSize);
        EventManager.Global.SendEvent(new PreLevelBoosterPurchasedEvent(Index));
    }
}
