using Tallbrook.Framework.Render;

namespace Tallbrook.Screens;

/// <summary>Celebrates that all goals are done, then ends the level or lets the moves that are left earn their reward.</summary>
public sealed class LevelCompletedAnimationPopup : Popup;
