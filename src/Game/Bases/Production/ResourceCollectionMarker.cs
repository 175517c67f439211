namespace Ironvale.Game;

/// <summary>The tappable marker over a producer. A different background indicates that storage is full.</summary>
public sealed class ResourceCollectionMarker : Behaviour
{
    /// <summary>Seconds between two checks whether something covers it, and for fading out and in.</summary>
    private const float CHECK_INTERVAL = .1f, FADE = .15f;

    /// <summary>Where the marker must be free to be shown, as shares of its size.</summary>
    private static readonly Vector2[] s_Points = [new(.5f, .5f), new(.1f, .9f), new(.9f, .9f), new(.1f, .3f), new(.9f, .3f)];

    private PlayerBuilding? m_Building;
    private double m_NextCheck;
    private bool m_IsCovered;

    [Authored] private SceneObject? m_NormalBackground;
    [Authored] private SceneObject? m_OverMaxCapacityBackground;

    [Authored] private Image? m_Icon;
    [Authored] private UI.UIWorldAnchor? m_Anchor;
    [Authored] private Group? m_Group;

    /// <summary>A null building means Credits.</summary>
    public void AttachToBuilding(PlayerBuilding? building, Transform place)
    {
        m_Building = building;
        Object.Active = true;
        m_Icon!.Sprite = SpriteLoader.GetCurrencyImage(building?.GetProductionType() ?? CurrencyType.Unit);
        m_Anchor!.Anchor(building?.GetUnit()?.Transform ?? place, m_Anchor.LocalPosition);
        EachFrame();
    }

    public bool IsMyBuilding(PlayerBuilding building) => IsRunning && m_Building == building;

    public void OnClick()
    {
        if (m_Building != null)
            m_Building.CollectProduction(force: false);
        else if (BaseHUDManager.Get() != null)
            CollectBoat();
    }

    public void Destroy() => World.Destroy(Object);

    private void CollectBoat()
    {
        AudioManager.Instance?.PlayButtonSound(AudioManager.ButtonType.COLLECT);
        CreditCollectionManger.Get()?.CollectCredits();
        Destroy();
    }

    protected override void EachFrame()
    {
        bool isFull = m_Building?.OverMaxStorageCapacity() == true;
        m_NormalBackground?.Active = !isFull;
        m_OverMaxCapacityBackground?.Active = isFull;

        // The selected building has a collect button in the same spot, and a building being moved must stay visible.
        PlayerBaseMoveManager? mover = PlayerBaseMoveManager.Instance;
        bool isHidden = mover is { IsMoving: true } || m_Building != null && m_Building == mover?.SelectedBuilding;
        CheckCover();
        if (m_Group == null)
            return;
        m_Group.Alpha = isHidden ? 0 : Math.Clamp(m_Group.Alpha + (Time.RealStep / FADE * (m_IsCovered ? -1 : 1)), 0, 1);
        m_Group.BlocksTouches = !isHidden && !m_IsCovered && mover?.IsOverSelection(Pointer.Position) != true;
    }

    /// <summary>A marker outside the window, under the HUD or behind a popup can't be clicked, so it isn't shown either.</summary>
    private void CheckCover()
    {
        if (Time.RealNow < m_NextCheck)
            return;
        m_NextCheck = Time.RealNow + CHECK_INTERVAL;

        // The first lesson blocks all clicks before it points at a marker.
        m_IsCovered = TutorialChunkPlayer.IsBaseTutorialComplete() && IsCovered(((RectTransform)Transform).ScreenRect);
    }

    private static bool IsCovered(Rect place) =>
        !new Rect(0, 0, Display.Width, Display.Height).Contains(place.Center)
        || Array.Exists(s_Points, share => Pointer.FindUI(place.Position + (place.Size * share)) is { } ui && !IsMarker(ui));

    private static bool IsMarker(SceneObject ui) => ui.GetAbove<ResourceCollectionMarker>() != null;
}
