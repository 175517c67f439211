using Ironvale.Game.Island;

namespace Ironvale.Game;

/// <summary>The tappable marker over a producer. A different background indicates that storage is full.</summary>
public sealed class ResourceCollectionMarker : Behaviour
{
    /// <summary>Share of its size that is left when the camera is zoomed out; a smaller marker would be hard to hit.</summary>
    private const float FAR_SIZE = .52f;

    /// <summary>From this share of the zoom on, neighbours with the same goods share a marker, so that the buildings stay visible.</summary>
    private const float SHARED_FROM = .5f;

    /// <summary>How far apart they may be then, in widths of a marker.</summary>
    private const float SHARED_REACH = 3.9f;

    /// <summary>The seconds it takes to fade while another building is selected.</summary>
    private const float FADE = .2f;

    /// <summary>Half the width of the roof that it stands on, in metres.</summary>
    private const float HALF_ROOF = .8f;

    /// <summary>How much room other signs leave around it, in widths of a marker.</summary>
    private const float CLEARANCE = .35f;

    private static readonly List<ResourceCollectionMarker> s_Shown = [];

    private PlayerBuilding? m_Building;
    private Vector2 m_NearSize;
    private int? m_Layout;
    private float m_Strength = 1;

    /// <summary>The neighbour that collects for this marker; null while it is shown itself.</summary>
    private ResourceCollectionMarker? m_Leader;

    [Authored] private SceneObject? m_NormalBackground;
    [Authored] private SceneObject? m_OverMaxCapacityBackground;

    [Authored] private Image? m_Icon;
    [Authored] private UI.UIWorldAnchor? m_Anchor;
    [Authored] private Group? m_Group;
    [Authored] private UI.MarkerCover m_Cover = null!;

    private bool IsSelected => m_Building != null && m_Building == PlayerBaseMoveManager.Instance?.SelectedBuilding;

    static ResourceCollectionMarker() => Host.OnReset(s_Shown.Clear);

    /// <summary>Whether one of them hides a part of the screen, or is so near that both would seem to belong together.</summary>
    public static bool IsShownAt(Rect place) => s_Shown.Exists(marker =>
    {
        Rect own = ((RectTransform)marker.Transform).ScreenRect;
        float room = own.Width * CLEARANCE;
        return marker.m_Leader == null && !marker.m_Cover.IsCovered && !marker.IsSelected
            && new Rect(own.X - room, own.Y - room, own.Width + (room * 2), own.Height + (room * 2)).Overlaps(place);
    });

    /// <summary>A null building means Credits.</summary>
    public void AttachToBuilding(PlayerBuilding? building, Transform place)
    {
        m_Building = building;
        Object.Active = true;
        m_Icon!.Sprite = SpriteLoader.GetCurrencyImage(building?.GetProductionType() ?? CurrencyType.Unit);
        m_Anchor!.Anchor(building?.GetUnit()?.Transform ?? place, m_Anchor.LocalPosition);
        m_Layout = null;
        EachFrame();
    }

    public bool IsMyBuilding(PlayerBuilding building) => IsRunning && m_Building == building;

    public void OnClick()
    {
        if (m_Building != null)
        {
            // A full store refuses the rest, and says so once.
            foreach (ResourceCollectionMarker marker in s_Shown.Where(marker => marker == this || marker.m_Leader == this).ToArray())
            {
                marker.m_Building!.CollectProduction(force: false);
                if (marker.m_Building.OverMaxStorageCapacity())
                    break;
            }
        }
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

    protected override void WhenEnabled() => s_Shown.Add(this);

    protected override void WhenDisabled() => s_Shown.Remove(this);

    protected override void WhenCreated() => m_NearSize = ((RectTransform)Transform).SizeDelta;

    protected override void EachFrame()
    {
        StandOnRoof();
        float zoom = TopDownCameraManager.Get()?.ZoomShare ?? 0;
        ((RectTransform)Transform).SizeDelta = m_NearSize * Maths.Lerp(1, FAR_SIZE, zoom);
        m_Leader = zoom < SHARED_FROM || m_Building == null || !TutorialChunkPlayer.IsBaseTutorialComplete() ? null : FindLeader();
        bool isFull = m_Building?.OverMaxStorageCapacity() == true;
        m_NormalBackground?.Active = !isFull;
        m_OverMaxCapacityBackground?.Active = isFull;

        // The selected building has a collect button in the same spot, and a building being moved must stay visible.
        PlayerBaseMoveManager? mover = PlayerBaseMoveManager.Instance;
        bool isHidden = m_Leader != null || mover is { IsMoving: true } || IsSelected;
        float strength = mover?.SelectedBuilding == null || TutorialChunkPlayer.IsGuiding() ? 1 : 0;
        m_Strength = Maths.MoveTowards(m_Strength, strength, Time.RealStep / FADE);
        if (m_Group == null)
            return;
        m_Group.Alpha = isHidden ? 0 : m_Cover.Alpha * m_Strength;
        m_Group.BlocksTouches = !isHidden && strength > 0 && !m_Cover.IsCovered && mover?.IsOverSelection(Pointer.Position) != true;
    }

    /// <summary>The model may be loaded after the marker appears, and changes with the level.</summary>
    private void StandOnRoof()
    {
        if (HomeIsland.Current?.Layout is not { } layout || layout == m_Layout || TopDownCameraManager.GetMainCamera() is not { } camera
            || m_Building?.GetUnit() is not { } unit)
            return;
        m_Layout = layout;
        m_Anchor!.LocalPosition = Vector3.Zero;
        Vector3 roof = unit.FindRoof(camera.Transform, HALF_ROOF), right = camera.Transform.Right;
        m_Anchor.WorldOffset = roof - (right * Vector3.Dot(roof, right));
    }

    /// <summary>Returns the first earlier marker nearby that is shown and has the same goods, or null.</summary>
    private ResourceCollectionMarker? FindLeader()
    {
        Rect own = ((RectTransform)Transform).ScreenRect;
        float reach = own.Width * SHARED_REACH;
        foreach (ResourceCollectionMarker other in s_Shown)
        {
            if (other == this)
                return null;
            if (other.m_Leader == null && !other.m_Cover.IsCovered && !other.IsSelected
                && other.m_Building?.GetProductionType() == m_Building!.GetProductionType()
                && Vector2.DistanceSquared(((RectTransform)other.Transform).ScreenRect.Center, own.Center) < reach * reach)
                return other;
        }

        return null;
    }
}
