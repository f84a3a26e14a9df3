using Tallbrook.Analytics;
using Tallbrook.Engine.Loop;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;

namespace Tallbrook.Screens;

/// <summary>The player's switches, and the ways to his passport, to support and to the privacy page.</summary>
public sealed partial class SettingsPopup : Popup
{
    private static Uri? SupportAddress => Variable.GetValue("String_SupportAddress", "") is { Length: > 0 } address ? ToMail(address) : null;

    private static Uri? PrivacyPage => ToLink(Variable.GetValue("String_PrivacyPolicyUrl", "")) is { Scheme: "https" or "http" } page ? page : null;

    public static void OnSupportButtonClicked() => Open(SupportAddress);

    public static void OpenTermsAndPrivacy() => Open(PrivacyPage);

    protected override void OnShow()
    {
        base.OnShow();
        m_supportButton.SetActive(SupportAddress is not null);
        m_privacyButton.SetActive(PrivacyPage is not null);
        NorbelAnalytics.SendEvent(new SettingsOpenAnalyticsEvent(), save: true);
    }

    /// <summary>The address may come from outside, and must not write the player's mail for him.</summary>
    private static Uri? ToMail(string address) => ToLink("mailto:" + string.Join('@', address.Split('@').Select(Uri.EscapeDataString)));

    private static Uri? ToLink(string address) => Uri.TryCreate(address, UriKind.Absolute, out Uri? link) ? link : null;

    private static void Open(Uri? link)
    {
        if (link is not null)
            EngineHost.Current.Platform.OpenUrl(link);
    }
}
