using Tallbrook.Framework.Core;

namespace Tallbrook.Social;

/// <summary>The player wants another name or picture. What is null or empty stays as it is.</summary>
public struct UserDataChangeRequestEvent(string? username, string? picture) : IEvent
{
    public bool IsConsumed { get; set; }

    public string? UserName { get; } = username;

    public string? Picture { get; } = picture;
}

/// <summary>The backend has answered a wish for another name or picture.</summary>
public struct UsernameChangedEvent(string oldUserName, string? username, bool isSuccess) : IEvent
{
    public bool IsConsumed { get; set; }

    /// <summary>The name that was asked for, so null if it was only a picture; the old name after a failure.</summary>
    public string? UserName { get; } = username;

    public string OldUserName { get; } = oldUserName;

    public bool IsSuccess { get; } = isSuccess;
}
