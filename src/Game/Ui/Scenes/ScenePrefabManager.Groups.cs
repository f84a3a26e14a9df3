/*
 * Runs scene prefab operations on named groups, member by member in the order of registration.
 * Each member finishes before the next starts: in the group Meta, Saga begins only when Main is
 * done. A query about a group is true if it is true for every member.
 */
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Ui;

// A group is switched as one screen, member by member. One that nobody has registered is logged and counts as ready.
public static partial class ScenePrefabManager
{
    /// <summary>
    /// Groups and scenes have separate tables, so one name may serve for both. A name added twice
    /// is handled twice.
    /// </summary>
    public static void AddToSceneGroup(string sceneGroup, string sceneName)
    {
        if (!Current.SceneGroups.TryGetValue(sceneGroup, out List<string>? members))
            Current.SceneGroups.Add(sceneGroup, members = new List<string>(8));
        members.Add(sceneName);
    }

    public static Promise LoadGroupAsync(string sceneGroup, LoadMode mode) => ForEachMember(sceneGroup, member => LoadAsync(member, mode));

    public static Promise EnableGroupAsync(string sceneGroup) => ForEachMember(sceneGroup, EnableAsync);

    public static Promise DisableGroupAsync(string sceneGroup) => ForEachMember(sceneGroup, DisableAsync);

    public static bool IsGroupLoaded(string sceneGroup) => GetMembers(sceneGroup).TrueForAll(IsLoaded);

    public static bool IsGroupInstantiated(string sceneGroup) => GetMembers(sceneGroup).TrueForAll(IsInstantiated);

    public static bool IsGroupEnabled(string sceneGroup) => GetMembers(sceneGroup).TrueForAll(IsEnabled);

    private static async Promise ForEachMember(string sceneGroup, Func<string, Promise> operation)
    {
        // Goes over the stored list itself, so adding a member during an await makes the loop
        // throw.
        foreach (string member in GetMembers(sceneGroup))
            await operation(member);
    }

    private static List<string> GetMembers(string sceneGroup)
    {
        if (Current.SceneGroups.TryGetValue(sceneGroup, out List<string>? members))
            return members;
        LogException($"Scene group '{sceneGroup}' not found.");
        // This list isn't stored, so the next call logs again.
        return [];
    }
}
