using Tallbrook.Board.View;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Board.Model;

/// <summary>What the board keeps of each item. The item's template fills it; see <see cref="Model.Item.Data"/>.</summary>
public struct ItemData(int id)
{
    /// <summary>Counts from 1001 in each session and is the item's channel on the board's bus.</summary>
    public int Id = id;
    public Item Item;

    /// <summary>Whether <see cref="GHandle"/> belongs to the item. Only the graphic manager changes the two.</summary>
    public bool HasGraphic;
    public GraphicHandle GHandle;
    public int TemplateGuid;

    /// <summary>In slots.</summary>
    public int Width;

    /// <summary>In slots.</summary>
    public int Height;

    /// <summary>Its place in the chain.</summary>
    public int Level;
    public int Chain;

    /// <summary>How much it counts towards its goal.</summary>
    public int GoalCount;

    /// <summary>Whether the player may drag it.</summary>
    public bool InputEnabled;
    public float IconScale;
    public Bool1 SendObstacleLeftEvents;
    public Layer Layer;
    public CollisionLayer CollisionLayers;
    public BoardFlags Flags;
    public ItemAddress Address;

    /// <summary>Whether the game made it by itself, not at the player's move.</summary>
    public bool IsInternallyCreated;

    /// <summary>Whether everybody is just being told that it goes.</summary>
    public bool IsLeaving;
}
