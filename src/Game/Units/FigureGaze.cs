namespace Ironvale.Game;

/// <summary>Lets the people in a battle look to the player, until they are beaten. Who fights looks more to the target.</summary>
internal sealed class FigureGaze(Unit unit, FigureFacing facing, List<SkinnedRenderer> models)
{
    /// <summary>Fraction of the remaining way that is covered in 1/30 s.</summary>
    private const float SPEED = .2f;

    private readonly FigureHead? m_Head = FigureHead.Find(models, new FigureBearing(unit.GetID()).HeadRoll);
    private float m_Share;

    /// <param name="turn">By how many radians the figure is drawn turned to the right.</param>
    /// <param name="twist">By how many radians its chest is turned further.</param>
    public void Update(float turn, float twist)
    {
        m_Share += ((unit.GetHealth().IsDead() ? 0 : 1) - m_Share) * Time.Ease(SPEED);
        float aside = facing.HasTarget ? MathF.Min(facing.Aside, ViewerPose.ASIDE_FIGHTING) : ViewerPose.ASIDE;
        m_Head?.Update(ViewerPose.GetHeading(unit.GetTransform()), turn, facing.ShowsRight, m_Share, aside, twist);
    }
}
