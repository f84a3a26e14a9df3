using JetBrains.Annotations;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.View;

/// <summary>Knows the picture behind the board: that of the town's area in which the player builds.</summary>
public sealed class BoardBackgroundImageService : Service<BoardBackgroundImageService>
{
    internal const string AreaKey = "attack_current_scene_index";

    private AssetRequest<Sprite>? m_request;
    private Action<TownPlace>? m_placeChanged;
    private Action<Sprite>? m_onSpriteChanged;

    [Designer]
    private TownPlace?[] m_places = [];

    /// <summary>Shows the place at <see cref="m_debugIndex"/> in every area.</summary>
    [Designer]
    private bool m_debug;

    [Designer]
    private int m_debugIndex;

    /// <summary>Tells a new listener the present place at once, if there is one.</summary>
    public event Action<TownPlace> PlaceChanged
    {
        add
        {
            if (CurrentPlace is { } place)
                value(place);
            m_placeChanged += value;
        }
        remove => m_placeChanged -= value;
    }

    /// <summary>As <see cref="PlaceChanged"/>, for those who want only the picture.</summary>
    [PublicAPI]
    public event Action<Sprite> OnSpriteChanged
    {
        add
        {
            if (CurrentSprite is { } sprite)
                value(sprite);
            m_onSpriteChanged += value;
        }

        remove => m_onSpriteChanged -= value;
    }

    /// <summary>Null until its picture has been loaded.</summary>
    public TownPlace? CurrentPlace { get; private set; }

    /// <inheritdoc cref="CurrentPlace"/>
    public Sprite? CurrentSprite => CurrentPlace?.Background;

    [PublicAPI]
    public Sprite? GetCurrentSprite() => CurrentSprite;

    protected override void OnCreate()
    {
        base.OnCreate();
        Config.AddListener<int>(AreaKey, ShowArea);
        if (!Config.Exists(AreaKey))
            ShowArea(0);
    }

    /// <summary>Areas beyond the last picture keep that one.</summary>
    private void ShowArea(int index)
    {
        index = Math.Clamp(m_debug ? m_debugIndex : index, 0, m_places.Length - 1);
        TownPlace place = m_places[index] ?? throw new InvalidOperationException($"Background asset reference at index {index} is null");
        LogMessage($"Loading background sprite at index {index}");
        m_request?.Release();
        m_request = EngineHost.Current.Assets.LoadLater<Sprite>(place.Background.Name);
        m_request.Completed += request =>
        {
            if (request.Result is null)
                return;
            CurrentPlace = place;
            m_placeChanged?.Invoke(place);
            m_onSpriteChanged?.Invoke(place.Background);
        };
    }
}
