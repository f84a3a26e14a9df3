/*
 * Draws an editor for each config variable, in boxes by display group. Variables is the sorted
 * source, which DebugOptions also uses for its rows.
 */
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;

namespace Tallbrook.App.Admin;

/// <summary>The variables that designers tune.</summary>
public sealed class ConfigPanelDrawer : AdminPanelDrawer
{
    /// <summary>
    /// Grouped once, at construction. A blank group goes under "Other", and the groups follow the
    /// sorted order of their first variable.
    /// </summary>
    private readonly ILookup<string, Variable> m_groups =
        Variables.ToLookup(static variable => string.IsNullOrWhiteSpace(variable.DisplayGroup) ? "Other" : variable.DisplayGroup);

    /// <summary>
    /// Asks the assets anew at each enumeration. The ordinal comparison by name settles equal
    /// display orders the same way in every culture.
    /// </summary>
    public static IEnumerable<Variable> Variables => EngineHost.Current.Assets.GetAll<Variable>("Variables/Config")
        .OrderBy(static variable => variable.DisplayOrder).ThenBy(static variable => variable.Name, StringComparer.Ordinal);

    public override string Name => "Config";

    public override void Draw(Gui gui)
    {
        foreach (IGrouping<string, Variable> group in m_groups)
        {
            using Gui.Group box = gui.Vertical(isBox: true);
            gui.Label(group.Key, isBold: true);
            foreach (Variable variable in group)
            {
                gui.Label(variable.DisplayName);
                variable.DrawEditor(gui);
            }
        }
    }
}
