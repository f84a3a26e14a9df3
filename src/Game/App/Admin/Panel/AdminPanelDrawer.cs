using Tallbrook.Engine.Ui;

namespace Tallbrook.App.Admin;

/// <summary>A tab of the admin panel.</summary>
public abstract class AdminPanelDrawer
{
    public abstract string Name { get; }

    public virtual void OnEnable()
    {
    }

    public virtual void OnDisable()
    {
    }

    public abstract void Draw(Gui gui);
}
