namespace Ironvale.Game.UI;

/// <summary>
/// A badge with the face of a squad that the player can't see. Its tip points there, and it has the sign of the squad's danger.
/// </summary>
public sealed class SquadPointer : Behaviour
{
    private const float FADE_SECONDS = .25f;

    private readonly ViewPointer m_Pointer = new();

    [Authored] private Group m_Group = null!;
    [Authored] private RectTransform m_Face = null!;
    [Authored] private Image m_Portrait = null!;
    [Authored] private DangerSign m_Sign = null!;

    /// <summary>After the camera has moved.</summary>
    public override int Order => 300;

    /// <summary>Null while it is free for another squad.</summary>
    public UnitSpawningPanel? Card { get; private set; }

    /// <summary>It fades out when it isn't any more.</summary>
    public bool IsNeeded { get; set; }

    public void Show(UnitSpawningPanel card)
    {
        (Card, IsNeeded) = (card, true);
        m_Portrait.Sprite = SpriteLoader.GetImage(card.GetUnitData()!.GetCoreID());
        m_Group.Alpha = 0;
        Object.Active = true;
    }

    protected override void AfterFrame()
    {
        Unit? unit = Card?.GetUnits().Find(UnitSpawningPanel.IsAlive);
        m_Group.Alpha = Maths.MoveTowards(m_Group.Alpha, IsNeeded && unit != null ? 1 : 0, Time.RealStep / FADE_SECONDS);
        if (m_Group.Alpha <= 0 || VictoryConditions.IsDecided())
        {
            Object.Active = false;
            return;
        }

        if (unit == null || TopDownCameraManager.Get() is not { } view || TopDownCameraManager.GetMainCamera() is not { } camera)
            return;
        m_Sign.Show(EndangeredSquad.GetDanger(Card!));
        m_Pointer.Point((RectTransform)Transform, m_Face, MarkObstacles.GetBody(unit, camera).Center, view.FreeView);
    }

    protected override void WhenDisabled()
    {
        m_Pointer.Leave();
        Card = null;
    }
}
