using Tallbrook.Engine.Assets;

namespace Tallbrook.Economy;

/// <summary>Something that the player can buy for gold.</summary>
public abstract class PurchasableItemDefinition : DataAsset;
