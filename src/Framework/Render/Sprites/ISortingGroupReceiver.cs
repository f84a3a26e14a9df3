using Tallbrook.Engine.Graphics;

namespace Tallbrook.Framework.Render;

/// <summary>A component that wants to know how the <see cref="SpriteCanvas"/> around it is sorted.</summary>
public interface ISortingGroupReceiver
{
    /// <summary>Also runs after every change of the group.</summary>
    void SetSortingGroup(SortingGroup sortingGroup);
}
