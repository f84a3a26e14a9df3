using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Model.Components;

/// <summary>Sends a rocket out of the item.</summary>
public sealed class Rocket : TemplateComponent<Rocket>, IQuietComponent
{
    [Designer]
    public PoolTemplate? SpawnedRocketPrefab { get; set; }
}
