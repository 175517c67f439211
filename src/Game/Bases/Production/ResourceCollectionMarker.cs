namespace Ironvale.Game;

/// <summary>The tappable marker over a producer. A different background indicates that storage is full.</summary>
public sealed class ResourceCollectionMarker : Behaviour
{
    /// <summary>Share of its size that is left when the camera is zoomed out; a smaller marker would be hard to hit.</summary>
    private const float FAR_SIZE = .65f;

    private PlayerBuilding? m_Building;
    private Vector2 m_NearSize;

    [Authored] private SceneObject? m_NormalBackground;
    [Authored] private SceneObject? m_OverMaxCapacityBackground;

    [Authored] private Image? m_Icon;
    [Authored] private UI.UIWorldAnchor? m_Anchor;
    [Authored] private Group? m_Group;
    [Authored] private UI.MarkerCover m_Cover = null!;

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

    protected override void WhenCreated() => m_NearSize = ((RectTransform)Transform).SizeDelta;

    protected override void EachFrame()
    {
        ((RectTransform)Transform).SizeDelta = m_NearSize * Maths.Lerp(1, FAR_SIZE, TopDownCameraManager.Get()?.ZoomShare ?? 0);
        bool isFull = m_Building?.OverMaxStorageCapacity() == true;
        m_NormalBackground?.Active = !isFull;
        m_OverMaxCapacityBackground?.Active = isFull;

        // The selected building has a collect button in the same spot, and a building being moved must stay visible.
        PlayerBaseMoveManager? mover = PlayerBaseMoveManager.Instance;
        bool isHidden = mover is { IsMoving: true } || m_Building != null && m_Building == mover?.SelectedBuilding;
        if (m_Group == null)
            return;
        m_Group.Alpha = isHidden ? 0 : m_Cover.Alpha;
        m_Group.BlocksTouches = !isHidden && !m_Cover.IsCovered && mover?.IsOverSelection(Pointer.Position) != true;
    }
}
