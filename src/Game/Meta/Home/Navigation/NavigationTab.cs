using System.Numerics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;

namespace Tallbrook.Meta;

/// <summary>The parts of one button of the navigation bar. They lie side by side in the bar, not inside each other.</summary>
internal sealed record NavigationTab(Button Button, RectTransform Icon, UiText Label, NavigationBarIconData IconData);

/// <summary>The local y and the size of a tab's icon.</summary>
internal sealed record NavigationBarIconData(float SelectedYPosition, Vector2 SelectedSize, float UnselectedYPosition, Vector2 UnselectedSize);
