/*
 * Watches the timeline of one team in the document store and hands its entries to a listener.
 * StartListening ends an earlier watch, stores the listener and registers OnSnapshot, which
 * filters each snapshot through s_delivered. StopListening undoes all of this. The state is
 * static, so there is one listener at a time.
 */
using JetBrains.Annotations;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Core;
using Tallbrook.Platform;

namespace Tallbrook.Social;

public interface ITeamTimelineListener
{
    void OnNewEvent(TeamTimelineEvent evt);
}

/// <summary>Tells one listener the newest entries of the current team's timeline, oldest first, and then each that comes.</summary>
public static class TeamsTimeline
{
    private const int NewestDocuments = 10;

    /// <summary>
    /// Ids of the documents handled since the start, because a snapshot can bring back ones that an
    /// earlier snapshot held.
    /// </summary>
    private static readonly HashSet<string> s_delivered = [];
    private static ITeamTimelineListener? s_listener;
    private static IDisposable? s_listenerRegistration;

    public static FirebaseWrapper Firebase => SDKManager.Instance.Firebase;

    [PublicAPI]
    public static IDocumentStore? Db => Firebase.Firestore.Db;

    /// <summary>Follows the team that is current now, until it is stopped.</summary>
    [PublicAPI]
    public static void StartListening(ITeamTimelineListener listener)
    {
        // Tested before anything is stopped, so a call without a team leaves a running watch
        // alone.
        if (Teams.CurrentTeam is not { } team)
        {
            EngineLog.Error("Cannot listen to team timeline without a team");
            return;
        }

        // Must precede the assignment, since it sets the listener to null. The listener in turn
        // must be set before the registration, or OnSnapshot would skip what arrives.
        StopListening();
        s_listener = listener;
        AddDbListener(team);
        StaticLifetimeUtility.RegisterDisposeCallback(StopListening);
    }

    public static void StopListening()
    {
        s_listener = null;
        RemoveDbListener();
    }

    private static void AddDbListener(Team team)
    {
        if (Firebase.Firestore.Collection("teams")?.Document(team.Id)?.Collection("timeline") is { } timeline)
            s_listenerRegistration = (timeline with { OrderByDescending = "min_timestamp", Limit = NewestDocuments }).Listen(OnSnapshot);
        else
            EngineLog.Error("Cannot listen to team timeline without the document store");
    }

    private static void RemoveDbListener()
    {
        s_listenerRegistration?.Dispose();
        s_listenerRegistration = null;
        // Lets a new start deliver the newest entries again.
        s_delivered.Clear();
    }

    private static void OnSnapshot(IReadOnlyList<DocumentSnapshot> newestFirst)
    {
        foreach (DocumentSnapshot document in newestFirst.Reverse())
        {
            // The listener is tested for each document, as OnNewEvent may stop the watch in
            // mid-loop. The id is added before parsing, so an unreadable entry is logged once and
            // not again with the next snapshot.
            if (s_listener is not null && s_delivered.Add(document.Id) && TeamTimelineEvent.Parse(document.Json) is { } evt)
                s_listener.OnNewEvent(evt);
        }
    }
}
