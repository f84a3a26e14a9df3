using JetBrains.Annotations;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;

namespace Tallbrook.App.Admin;

/// <summary>The controls of a picker for levels. What its buttons do is up to the class that derives from it.</summary>
public class AdminPanel : Component
{
    public Button RefreshButton { get; set; } = null!;

    [PublicAPI]
    public Dropdown LevelCollectionDropdown { get; set; } = null!;

    [PublicAPI]
    public InputField LevelNumberField { get; set; } = null!;

    public Button PlayButton { get; set; } = null!;

    protected virtual void Refresh()
    {
    }

    protected virtual void Play()
    {
    }

    protected override void OnCreated()
    {
        RefreshButton.Clicked.Add(Refresh);
        PlayButton.Clicked.Add(Play);
    }
}
