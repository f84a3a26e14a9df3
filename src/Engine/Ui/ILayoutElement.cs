namespace Tallbrook.Engine.Ui;

/// <summary>A component that tells the layout how large its object wants to be.</summary>
public interface ILayoutElement
{
    float GetMinSize(LayoutAxis axis);

    /// <summary>Heights are asked for once the widths are set.</summary>
    float GetPreferredSize(LayoutAxis axis);
}
