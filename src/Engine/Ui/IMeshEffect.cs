namespace Tallbrook.Engine.Ui;

/// <summary>A component that changes the quads of the graphic on its object.</summary>
public interface IMeshEffect
{
    /// <summary>Runs after every build of the graphic's quads, also while the component is disabled.</summary>
    void ModifyMesh(UiGraphic graphic);
}
