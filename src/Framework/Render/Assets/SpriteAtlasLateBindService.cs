using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Core;

namespace Tallbrook.Framework.Render;

/// <summary>
/// Reads the atlases that nearly every screen needs in the background, keeps them, and hands them to those who ask. Any other
/// atlas is read when one of its sprites is, and goes with the last of them.
/// </summary>
public sealed class SpriteAtlasLateBindService : Service<SpriteAtlasLateBindService>
{
    /// <summary>Without it requests get no answer; the atlases are loaded all the same.</summary>
    [Designer]
    private bool m_enableBinding = true;

    /// <summary>Of two that have a tag, the first answers.</summary>
    [Designer]
    private SpriteAtlasBinding[] m_bindings = [];

    [Designer]
    public string[] IgnoreTags { get; set; } = [];

    /// <param name="callback">Runs as soon as the atlas is loaded, which may be at once.</param>
    public void OnAtlasRequested(string tag, Action<Texture> callback)
    {
        if (m_enableBinding && !IgnoreTags.Contains(tag) && GetBinding(tag) is { } binding)
            binding.OnAtlasLoaded += callback;
    }

    public SpriteAtlasBinding? GetBinding(string tag)
    {
        SpriteAtlasBinding? binding = Array.Find(m_bindings, binding => binding.Tags.Contains(tag));
        if (binding is null)
            EngineLog.Exception(new KeyNotFoundException("SpriteAtlasLateBindService: No binding found for tag " + tag));
        return binding;
    }

    protected override void OnLateCreate()
    {
        base.OnLateCreate();
        foreach ((int index, SpriteAtlasBinding binding) in m_bindings.Index())
        {
            EngineHost.Current.Assets.LoadLater<Sprite>(binding.AtlasRef).Completed += request =>
            {
                if (request.Result?.Texture is { } atlas)
                    binding.NotifyAtlasLoaded(atlas);
                else
                    EngineLog.Exception(new AssetException(
                        $"SpriteAtlasLateBindService: Failed to load atlas at index {index}, Failed, {request.Failure?.Message}"));
            };
        }
    }
}

public sealed class SpriteAtlasBinding
{
    private Action<Texture>? m_onAtlasLoaded;
    private Texture? m_atlas;

    /// <summary>Calls each listener once; at once if the atlas is there.</summary>
    public event Action<Texture> OnAtlasLoaded
    {
        add
        {
            if (m_atlas is null)
                m_onAtlasLoaded += value;
            else
                value(m_atlas);
        }

        remove => m_onAtlasLoaded -= value;
    }

    /// <summary>The name of any sprite on the atlas.</summary>
    [Designer]
    public string AtlasRef { get; set; } = "";

    [Designer]
    public string[] Tags { get; set; } = [];

    public void NotifyAtlasLoaded(Texture atlas)
    {
        Action<Texture>? waiting = m_onAtlasLoaded;
        m_atlas = atlas;
        m_onAtlasLoaded = null;
        waiting?.Invoke(atlas);
    }
}
