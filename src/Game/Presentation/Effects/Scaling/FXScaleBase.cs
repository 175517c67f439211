/*
 * Turns whatever an effect was played for into a scale vector and, for some sources, moves the
 * object as well. OnPlay has Evaluate choose by the source setting together with the owner's
 * runtime type, limits the result and hands it to ApplyScale, where the subclass decides what to
 * do with it. Nothing here is remembered between plays, so a subclass may call OnPlay again in
 * every frame to keep up with a moving owner.
 */
namespace Ironvale.Game;

/// <summary>Sizes part of an effect to the unit, action, spell, projectile or warhead that owns it.</summary>
public abstract class FXScaleBase : FXInterface
{
    /// <summary>The collar of a machine lies within its ring, which is wide enough to show it.</summary>
    private const float MACHINE_COLLAR = 2.6f;

    public FXScaleSource m_Source;
    public bool m_ScaleYAxis = true;
    public float m_MaxScale = 1000;

    public override ExecutionOrder FXOrder => ExecutionOrder.First;

    /// <summary>
    /// Figures ignores the owner and so works without one; for other sources a missing owner gives
    /// a scale of one.
    /// </summary>
    protected override void OnPlay(EngineObject? owner)
    {
        Vector3 scale = m_Source == FXScaleSource.Figures ? new Vector3(FigureCrowd.GetEffectScale())
            : owner.Exists() ? Evaluate(owner) : Vector3.One;
        // A zero scale keeps its zero height, so that the part stays collapsed: (3, 3, 3) becomes
        // (3, 1, 3), but (0, 0, 0) is left alone.
        if (!m_ScaleYAxis && scale.X > 0)
            scale.Y = 1;
        // Limits each axis by itself, so proportions can change: with a maximum of 4, (6, 1, 6)
        // becomes (4, 1, 4).
        ApplyScale(Vector3.Min(scale, new Vector3(m_MaxScale)));
    }

    protected abstract void ApplyScale(Vector3 scale);

    /// <summary>
    /// The first matching case wins, so BuildingUnit has to come before Unit. Zero collapses the
    /// part for owners it doesn't suit, whereas an unmatched pair, such as Action on a unit without
    /// a current action, gives one. For Foot, a ring of 5.2 gives 2.6 for a human and 2 for a
    /// machine.
    /// </summary>
    private Vector3 Evaluate(EngineObject owner) => (m_Source, owner) switch
    {
        (FXScaleSource.Unit, Unit unit) => new Vector3(unit.GetExtents().X * unit.GetDrawScale()),
        (FXScaleSource.Foot, BuildingUnit) => Vector3.Zero,
        (FXScaleSource.Foot, Unit unit) => new Vector3(UnitUIBehaviour.GetRingSize(unit) / (BraskUtil.IsHuman(unit) ? 2 : MACHINE_COLLAR)),
        (FXScaleSource.Plot, Unit unit) => new Vector3(unit is BuildingUnit ? unit.GetDrawWidth() / 2 : 0),
        (FXScaleSource.Hips, Unit unit) => new Vector3(BraskUtil.IsHuman(unit) ? UnitUIBehaviour.GetRingSize(unit) / 2 : 0),
        (FXScaleSource.Hull or FXScaleSource.Gun, BuildingUnit building) => new Vector3(BraskUtil.IsDefence(building) ? building.GetDrawWidth() / 2 : 0),
        (FXScaleSource.Hull, Unit unit) => new Vector3(BraskUtil.IsHuman(unit) ? 0 : UnitUIBehaviour.GetRingSize(unit) / 2),
        (FXScaleSource.Gun, Unit) => Vector3.Zero,
        (FXScaleSource.Store, Unit unit) => new Vector3(unit is BuildingUnit && !BraskUtil.IsDefence(unit) ? unit.GetDrawWidth() / 2 : 0),
        (FXScaleSource.Action, Unit unit) when unit.GetCurrentAction() is { } action => new Vector3(action.GetExtents().Z),
        (FXScaleSource.Spell, BaseSpell spell) => spell.GetFXExtents(),
        (FXScaleSource.ProjectileAOE, IAOEProjectile projectile) => Cover(projectile.HitBox),
        (FXScaleSource.RootDEPRECATED, Component component) => new Vector3(component.Transform.Root.LossyScale.Z),
        (FXScaleSource.UnitTop, Unit unit) => MoveTo(unit.GetTop(1)),
        (FXScaleSource.GridSize, Unit unit) => new Vector3(unit.GetData().m_GridSize),
        (FXScaleSource.ActionXYZ, Unit unit) when unit.GetCurrentAction() is { } action => action.GetExtents(),
        (FXScaleSource.Beam, Unit unit) when unit.GetCurrentAction()?.GetTarget() is { } target =>
            FXBeam.Aim(Transform, target.GetStruckPlace(Transform.Position)),
        (FXScaleSource.Beam, BeamProjectile beam) => FXBeam.Aim(Transform, beam.GetDrawnAim()),
        (FXScaleSource.Warhead, Warhead warhead) => warhead.GetExtents(),
        _ => Vector3.One,
    };

    /// <summary>
    /// Without an override position the object stays where it is and only the radius counts.
    /// </summary>
    private Vector3 Cover(AOEProjectileHitBox hitBox)
    {
        if (hitBox.GetFXOverridePosition(out Vector3 position))
            Transform.Position = position;
        return new Vector3(hitBox.GetFXRadius());
    }

    /// <summary>
    /// Returns one because this source only places the object.
    /// </summary>
    private Vector3 MoveTo(Vector3 position)
    {
        Transform.Position = position;
        return Vector3.One;
    }
}
