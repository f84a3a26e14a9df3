using Tallbrook.Engine.Assets;

namespace Tallbrook.Board.Flow;

/// <summary>Shows the player one thing in a level.</summary>
public abstract class Tutorial : DataAsset;
