using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Platform;

namespace Tallbrook.Social;

public sealed partial class SocialAPITester
{
    private const int NewestEvents = 50;
    private const float ChatHeight = 320f;

    private List<TeamTimelineEvent> m_timelineEvents = [];
    private IDisposable? m_chatFeed;
    private string? m_chatMessageToSend;
    private float m_chatScroll;

    /// <summary>Does nothing while it listens already.</summary>
    public void StartListeningToChat(string? teamId)
    {
        if (m_chatFeed is not null)
            return;
        PopulateChat(teamId).Forget();
        m_chatFeed = TimelineOf(teamId).OnChildAdded(OnTimelineEventReceived);
        EngineLog.Info("Listening to chat");
    }

    public void StopListeningToChat()
    {
        if (m_chatFeed is null)
            return;
        m_chatFeed.Dispose();
        m_chatFeed = null;
        m_timelineEvents = [];
        EngineLog.Info("Stopped listening to chat");
    }

    public async Promise PopulateChat(string? teamId)
    {
        EngineLog.Info("Populating chat.");
        if (await (TimelineOf(teamId) with { OrderByChild = "timestamp", LimitToLast = NewestEvents }).GetValueAsync().ToPromise() is not { } newest)
            return;
        EngineLog.Info($"Populating chat: {newest.RawJson}");
        // The feed may have been quicker, but it doesn't know the kinds.
        SetEvents([.. newest.Children.Select(TeamTimelineEvent.Parse), .. m_timelineEvents]);
    }

    public void DrawTimelineEvent(Gui gui, TeamTimelineEvent evt)
    {
        using Gui.Group box = gui.Vertical(isBox: true);
        switch (evt)
        {
            case TeamChatMessage chat:
                gui.Label(m_team?.Members?.Find(member => member?.UserId == chat.UserId)?.Username ?? "Unknown", isBold: true);
                gui.Label(chat.Message);
                break;
            case TeamServerNotification notification:
                gui.Label(notification.Topic, isBold: true);
                gui.Label($": {notification.Data?.GetValueOrDefault("username")}");
                break;
            case TeamResourceRequest request:
                DrawRequest(gui, request);
                break;
        }
    }

    private static DatabaseReference TimelineOf(string? teamId) => Cloud.RTDatabase.GetReference($"team_timelines/{teamId}/events");

    private void DrawRequest(Gui gui, TeamResourceRequest request)
    {
        bool isOwn = request.UserId == Profile.UserId;
        gui.Label(isOwn ? $"I need {request.ResourceType}" : $"{request.Username} needs {request.ResourceType}", isBold: true);
        using Gui.Group row = gui.Horizontal();
        gui.Label($"{request.GivenAmount} / {request.RequestedAmount}");
        if (!isOwn && request.GivenAmount < request.RequestedAmount && !request.CheckUserShared(Profile.UserId) && gui.Button("Share"))
            Execute(() => Teams.SendResourceAsync(request.EventId));
    }

    /// <summary>What comes live is taken for a message, whatever it is.</summary>
    private void OnTimelineEventReceived(string json)
    {
        EngineLog.Info($"Received message: {json}");
        SetEvents([.. m_timelineEvents, Read<TeamChatMessage>(json)]);
        m_chatScroll = float.MaxValue;
    }

    private void SetEvents(IEnumerable<TeamTimelineEvent?> events) =>
        m_timelineEvents = [.. events.OfType<TeamTimelineEvent>().DistinctBy(static evt => (evt.Timestamp, evt.EventId)).OrderBy(static evt => evt.Timestamp)];

    private void ChatGUI(Gui gui)
    {
        gui.Label("Chat:");
        using (gui.Scroll(ref m_chatScroll, ChatHeight, isBox: true))
        {
            foreach (TeamTimelineEvent evt in m_timelineEvents)
                DrawTimelineEvent(gui, evt);
        }

        gui.Space(10f);
        gui.Label("Send Message:");
        string message = m_chatMessageToSend = gui.TextField(m_chatMessageToSend);
        using Gui.Group row = gui.Horizontal();
        if (gui.Button("Send", 100f))
        {
            m_chatMessageToSend = "";
            Teams.SendTeamMessageAsync(message).Forget();
        }

        gui.FlexibleSpace();
        if (gui.Button("Request Lives", Gui.Fit))
            Execute(static () => Teams.RequestResourceAsync(TeamResourceType.Life));
    }
}
