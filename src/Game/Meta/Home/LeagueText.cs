using Tallbrook.Board.Model;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;

namespace Tallbrook.Meta;

/// <summary>Gives a popup's text other words when the next level is one of the league's, which pay no tickets.</summary>
internal sealed class LeagueText : Component
{
    private UiText m_text = null!;
    private string m_usual = "";
    private string m_inLeague = "";

    public static void Add(UiText text, string inLeague) => text.SceneObject.AddComponent<LeagueText>(t =>
        (t.m_text, t.m_usual, t.m_inLeague) = (text, text.Text, inLeague));

    protected override void OnEnabled() =>
        m_text.Text = CaptainsLeagueUtility.IsActive || !RuntimeLevelDatabase.Instance.NextLevelExists() ? m_inLeague : m_usual;
}
