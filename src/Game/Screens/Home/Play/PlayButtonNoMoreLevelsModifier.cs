using JetBrains.Annotations;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;
using Tallbrook.Ui.Events;

namespace Tallbrook.Screens;

/// <summary>For a scene that shows another button in place of the play button once no level is left.</summary>
public sealed class PlayButtonNoMoreLevelsModifier : Component
{
    [PublicAPI]
    public SceneObject? DefaultButton { get; set; }

    public SceneObject NoMoreLevelsButton { get; set; } = null!;

    public static void OnNoMoreLevelsButtonClicked() => EventManager.Global.SendEvent(new NoMoreLevelsEvent());

    protected override void OnCreated() => NoMoreLevelsButton.GetComponentInChildren<Button>(includeInactive: true)!.Clicked.Add(OnNoMoreLevelsButtonClicked);
}
