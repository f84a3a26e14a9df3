/*
 * Holds an event's groups of simulated rivals as designer data and finds the one a saved id refers
 * to.
 */
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Core;

namespace Tallbrook.LiveOps;

/// <summary>The simulated rivals of one event.</summary>
public sealed class UserBehaviourCollection : DataAsset
{
    [Designer]
    public UserBehaviourGroupData[] UserBehaviourGroups { get; set; } = [];

    public UserBehaviourGroup? GetGroup(string groupId)
    {
        // The first match wins, so a later group with the same id is never reached; entries
        // without a group are logged and passed over.
        foreach (UserBehaviourGroupData entry in UserBehaviourGroups)
        {
            if (entry.UserBehaviourGroup is null)
                Log.Error($"UserBehaviourGroupData is null: {Name}", this);
            else if (entry.UserBehaviourGroup.Id == groupId)
                return entry.UserBehaviourGroup;
        }

        return null;
    }
}

[Designer]
public record struct UserBehaviourGroupData(int CountInGroup, UserBehaviourGroup? UserBehaviourGroup);
