/*
 * Connects the popup's buttons to a mail link and a web link. Each address is read from its
 * variable at the click and turned into a Uri or null; Open then hands it to the platform, or
 * shows a warning that tells a missing address from a missing program.
 */
using System.Numerics;
using Tallbrook.Analytics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Ui;

namespace Tallbrook.Screens;

/// <summary>The player's switches, and the ways to his passport, to support and to the privacy page.</summary>
public sealed partial class SettingsPopup : Popup
{
    private const float WarningSize = 48f;

    /// <summary>
    /// An empty setting gives null without reaching ToMail. There the parts around each @ are
    /// escaped, so "a?body=b@c" becomes "mailto:a%3Fbody%3Db@c" and adds no text to the mail.
    /// </summary>
    private static Uri? SupportAddress => Variable.GetValue("String_SupportAddress", "") is { Length: > 0 } address ? ToMail(address) : null;

    /// <summary>
    /// Other schemes count as no page, so the setting cannot make the button open a file, for
    /// example.
    /// </summary>
    private static Uri? PrivacyPage => ToLink(Variable.GetValue("String_PrivacyPolicyUrl", "")) is { Scheme: "https" or "http" } page ? page : null;

    public void OnSupportButtonClicked() => Open(SupportAddress, m_supportButton, "This game has no support address.", "No program here sends mail.");

    public void OpenTermsAndPrivacy() => Open(PrivacyPage, m_privacyButton, "This game has no privacy page.", "No program here opens web pages.");

    protected override void OnCreated()
    {
        base.OnCreated();
        m_supportButton.Clicked.Add(OnSupportButtonClicked);
        m_privacyButton.Clicked.Add(OpenTermsAndPrivacy);
    }

    protected override void OnShow()
    {
        base.OnShow();
        NorbelAnalytics.SendEvent(new SettingsOpenAnalyticsEvent(), save: true);
    }

    /// <summary>The address may come from outside, and must not write the player's mail for him.</summary>
    private static Uri? ToMail(string address) => ToLink("mailto:" + string.Join('@', address.Split('@').Select(Uri.EscapeDataString)));

    private static Uri? ToLink(string address) => Uri.TryCreate(address, UriKind.Absolute, out Uri? link) ? link : null;

    private static void Open(Uri? link, Button button, string noLink, string noProgram)
    {
        // A null link is never handed to the platform; a false answer falls through to the
        // warning, so the click does not go unanswered.
        if (link is not null && EngineHost.Current.Platform.OpenUrl(link))
            return;
        string reason = link is null ? noLink : noProgram;
        DI.Resolve<WarningTextCanvas>().PlayAboveScreens(button.Transform.Position + Vector3.UnitY, reason, WarningSize);
    }
}
