namespace Tallbrook.Ui;

/// <summary>How far a scene prefab has come; later states are larger.</summary>
public enum ScenePrefabState
{
    /// <summary>Nobody has asked for it yet.</summary>
    None = 0,
    NotLoaded = 3,
    Unloading = 5,
    Loading = 10,

    /// <summary>There is a template, but no copy.</summary>
    InMemory = 15,

    /// <summary>There is a copy, which is switched off.</summary>
    Instantiated = 16,
    Disabling = 25,
    Enabling = 30,
    Enabled = 35,
}

/// <summary>How far a load takes a scene prefab.</summary>
public enum LoadMode
{
    DontInstantiate = 10,
    InstantiateDisabled = 20,
    InstantiateEnabled = 30,
}
