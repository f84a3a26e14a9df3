using Tallbrook.Board.Model;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;

namespace Tallbrook.Board.Specials;

/// <summary>What the trail of a spark is made of that flies to an item of the chain. Without a material it is the plain one.</summary>
[Designer]
public record struct ProjectileMaterialData(ChainId ChainId, Material? Material);
