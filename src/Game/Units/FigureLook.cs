namespace Ironvale.Game;

/// <summary>
/// Draws the people in a battle lighter than elsewhere, and larger the farther the camera is, or they would be dark dots beside their
/// buildings. Only the model, the ring, the bar and effects change: hits, shots and positions don't.
/// </summary>
public sealed class FigureLook : Behaviour, IHitReciever
{
    /// <summary>The joint on a muzzle that is drawn elsewhere than battles have it.</summary>
    private const string MOUTH = "loc_mouth01";

    /// <summary>Fraction of the way to a new size that is covered in 1/30 s.</summary>
    private const float GROWTH_SHARE = .25f;

    /// <summary>The share of a wreck's paint that is left.</summary>
    private const float WRECK_PAINT = .55f;

    /// <summary>Metres by which people and machines are thrown back, indexed by <see cref="HitWeight"/>.</summary>
    private static readonly float[] s_Staggering = [.24f, .4f, .6f], s_Rocking = [0, .12f, .3f];

    private static readonly int s_Color = Shader.Property("_Color");

    private readonly FigureStrike m_Strike = new();
    private List<SkinnedRenderer> m_Models = [];
    private Unit? m_Unit;
    private WeaponRig? m_Rig;

    private FigureSpacing? m_Spacing;
    private FigureLeap? m_Leap;
    private FigureStance? m_Stance;
    private FigureFeet? m_Feet;
    private FigureTravel? m_Travel;
    private FigureChest? m_Chest;
    private FigureAim? m_Aim;
    private FigureTripod? m_Tripod;
    private FigureRecoil? m_Recoil;
    private FigureBalance? m_Balance;
    private FigureShock? m_Shock;
    private FigureMood? m_Mood;
    private FigureFacing? m_Facing;
    private FigureGaze? m_Gaze;
    private FigurePennant? m_Pennant;
    private FigureCutaway? m_Cutaway;
    private GroundMark? m_Shade;
    private bool m_IsOfMany;
    private float m_Width, m_Breadth, m_Height, m_OwnSize = 1, m_Light = 1, m_Twist;

    /// <summary>Metres by which a person is kept out of buildings while a blow, a hit or a leap takes them off that place.</summary>
    private Vector3 m_WayOut;

    /// <summary>The most that is added to their size, as a fraction of it.</summary>
    [Authored] private float m_Growth = .8f;

    /// <summary>Factor of their size at any distance. Heroes stand out by it.</summary>
    [Authored] private float m_Size = 1;

    [Authored] private bool m_IsBrightened;

    /// <summary>A board, of which only the edge would be seen from the side.</summary>
    [Authored] private bool m_IsFlat;

    /// <summary>It is a sooty wreck from the moment of its destruction.</summary>
    [Authored] private bool m_IsCharred;

    /// <summary>Whether its contour tells its side. What belongs to a building would look like a soldier in its walls.</summary>
    [Authored] private bool m_IsMarked = true;

    /// <summary>Whether to work without a window, too, to measure where figures would be drawn.</summary>
    public static bool WorksHeadless { get; set; }

    /// <summary>Whether it matters where figures and the signs over them are drawn.</summary>
    public static bool IsSeen => !Host.Options.Headless || WorksHeadless;

    /// <summary>Factor of the drawn size.</summary>
    public float Scale { get; private set; } = 1;

    /// <summary>Fraction of its size at which the model is drawn while it vanishes.</summary>
    public float Remainder { get; set; } = 1;

    /// <summary>Metres that the figure is drawn wide, in its rest pose.</summary>
    public float Width => m_Width * Scale;

    /// <summary>The same across its narrower side.</summary>
    public float Breadth => m_Breadth * Scale;

    /// <summary>Metres that the figure is drawn high, in its rest pose.</summary>
    public float Height => m_Height * Scale;

    /// <summary>Metres between where the figure is drawn and where it is.</summary>
    public Vector3 Shift { get; private set; }

    /// <summary>Metres over the ground by which a blow or a hit takes its feet off that place for a moment.</summary>
    public Vector3 Slide => (m_Feet?.Slide ?? m_Strike.Shift) + (m_Leap?.Shift ?? Vector3.Zero) with { Y = 0 } + m_WayOut;

    /// <inheritdoc cref="FigureLeap.Goal"/>
    public Vector3 LeapGoal => m_Leap?.Goal ?? Vector3.Zero;

    /// <summary>Metres by which the building that carries it is drawn to lean.</summary>
    internal Vector3 CarrierShift { get; set; }

    /// <inheritdoc cref="FigureSpacing.IsLanding"/>
    public bool IsLanding => m_Spacing?.IsLanding == true;

    /// <inheritdoc cref="FigureCover.Share"/>
    public float HiddenShare => m_Spacing?.Cover.Share ?? 0;

    /// <inheritdoc cref="FigureCover.IsHidden"/>
    public bool IsBehindBuilding => !IsRiding && m_Spacing?.Cover.IsHidden == true && m_Unit?.GetHealth().IsDead() == false;

    /// <inheritdoc cref="FigureSpacing.Goal"/>
    public Vector3 Goal => m_Spacing?.Goal ?? Shift;

    /// <inheritdoc cref="FigureSpacing.CanTake"/>
    public bool CanTake(Vector3 place) => m_Spacing?.CanTake(place) == true;

    /// <inheritdoc cref="FigureSpacing.TakePlace"/>
    public void TakePlace(Vector3 place) => m_Spacing?.TakePlace(place);

    /// <inheritdoc cref="FigureSpacing.Ahead"/>
    public Vector3 Ahead => m_Spacing?.Ahead ?? Vector3.Zero;

    /// <summary>Factor of the speed at which loops are seen to play. Who travels takes steps that fit the way, or the feet would slide.</summary>
    public float Pace => m_Travel is { Stands: false } travel ? travel.GetStepRate(Scale) : 1;

    private bool IsRiding => m_Unit?.IsInVehicle() == true;

    /// <summary>Radians to the right.</summary>
    private float Turn => IsRiding ? 0 : (m_Facing?.Turn ?? 0) + m_Twist;

    /// <summary>After the camera, before what is anchored to the units.</summary>
    public override int Order => 200;

    /// <summary>Draws copies of a unit's model as large as the unit will be.</summary>
    public static void Imitate(Template? unit, SceneObject models)
    {
        if (unit?.Root.Get<FigureLook>() is not { } original)
            return;
        var look = models.Add<FigureLook>();
        look.m_Growth = original.m_Growth;
        look.m_Size = original.m_Size;
        look.Begin();
    }

    /// <summary>Gives a copy of a fighter's model the same brightness, contour and colours of its side.</summary>
    public static void Dress(SceneObject copy, SceneObject original)
    {
        if (original.GetBelow<SkinnedRenderer>()?.Material is not { } paint)
            return;
        foreach (SkinnedRenderer model in copy.GetAllBelow<SkinnedRenderer>())
            model.Material?.SetColor(s_Color, paint.GetColor(s_Color));
    }

    /// <summary>Returns how far a joint, such as the end of a gun, is drawn from where it is.</summary>
    public static Vector3 GetShift(Transform? joint)
    {
        if (!joint.Exists() || joint.Object.GetAbove<FigureLook>() is not { m_Models: [var model, ..] } figure)
            return Vector3.Zero;
        Vector3 drawn = figure.m_Rig?.GetDrawn(joint) ?? (joint.Find(MOUTH) ?? joint).Position;
        return drawn - joint.Position + model.GetShift(drawn);
    }

    /// <summary>Returns how far the figure of a joint is drawn turned towards its target, where its shots go.</summary>
    public static Quaternion GetTurn(Transform joint) =>
        joint.Object.GetAbove<FigureLook>() is { IsRiding: false, m_Facing.Aim: not 0 and var turn }
            ? Quaternion.CreateFromAxisAngle(Vector3.UnitY, turn)
            : Quaternion.Identity;

    public void InitializeMSG(Unit unit)
    {
        m_Unit = unit;
        m_Rig = Get<WeaponRig>();
        m_Recoil = IsSeen && BraskUtil.IsHuman(unit) ? FigureRecoil.Find(unit) : null;
        bool shoots = m_Recoil != null || !FigureStance.IsHandToHand(unit);
        m_Stance = new FigureStance(unit, shoots);
        Begin();
        if (BraskUtil.IsHuman(unit))
            SetApart(unit);
        float brightness = (m_IsBrightened ? ViewerPose.BRIGHTNESS : 1) * m_Light;
        Color color = m_IsOfMany ? new FigureBearing(unit.GetID()).Personalize(brightness) : new Color(brightness, brightness, brightness);
        foreach (SkinnedRenderer model in m_Models)
            model.Material?.SetColor(s_Color, color);
        UpdateSide();

        // Without a window, nobody sees where and how large the figure is drawn.
        Enabled = IsSeen;
        if (!Enabled)
            return;
        m_Spacing = new FigureSpacing(unit);
        m_Leap = BraskUtil.IsHuman(unit) && !shoots ? new FigureLeap(unit) : null;
        m_Cutaway = new FigureCutaway(unit, m_Spacing.Cover);
        m_Mood = BraskUtil.IsHuman(unit) ? new FigureMood(unit) : null;
        m_Feet = BraskUtil.IsHuman(unit) ? FigureFeet.Find(m_Models, m_IsOfMany ? new FigureBearing(unit.GetID()) : null) : null;
        m_Travel = BraskUtil.IsHuman(unit) ? new FigureTravel(unit.GetAnimator()) : null;
        m_Chest = BraskUtil.IsHuman(unit) ? FigureChest.Find(unit, shoots) : null;
        m_Aim = BraskUtil.IsHuman(unit) ? FigureAim.Find(unit, !shoots) : null;
        m_Tripod = BraskUtil.IsHuman(unit) ? FigureTripod.Find(m_Models) : null;
        m_Balance = BraskUtil.IsHuman(unit) ? FigureBalance.Find(unit, m_Recoil?.IsStream == true) : null;
        m_Shock = m_IsFlat ? null : new FigureShock(unit, m_Strike, FigureHull.Find(m_Models));
        m_Facing = m_IsFlat || BraskUtil.IsHuman(unit) ? new FigureFacing(unit, m_IsFlat, shoots) : null;
        m_Gaze = m_Facing != null && BraskUtil.IsHuman(unit) ? new FigureGaze(unit, m_Facing, m_Models) : null;
        m_Pennant = Transform.FindDeep(FigurePennant.JOINT) is { } pennant ? new FigurePennant(pennant) : null;
        m_Shade = Get<GroundMark>();
        m_Shade?.Enabled = false;
        Object.Add<PlantClearing>();
    }

    public void DeathMSG(Unit unit)
    {
        if (!m_IsCharred)
            return;
        // It has no mark, as neither side owns it any more.
        foreach (SkinnedRenderer model in m_Models)
            BurntPaint.Set(BurntPaint.Cover(model), WRECK_PAINT, dust: 0);
    }

    /// <summary>Draws another model instead of the unit's own, as large and in the same place, with the contour and colours of its side.</summary>
    public void PutOn(SceneObject disguise)
    {
        foreach (SkinnedRenderer model in m_Models)
            model.IsHidden = true;
        Dress(disguise, Object);
        m_Models.AddRange(disguise.GetAllBelow<SkinnedRenderer>());
    }

    /// <summary>Gives the contour the colour of the side that the unit fights for now.</summary>
    public void UpdateSide()
    {
        if (m_IsMarked)
            FigureMark.Set(m_Models, isEnemy: m_Unit?.GetTeam() == Team.Defender);
    }

    public void OnHit(Hit hit)
    {
        if (HitWeights.Push(m_Strike, hit, m_IsCharred ? s_Rocking : s_Staggering))
        {
            m_Shock?.OnHit(hit.taker!.GetPosition() - hit.giver!.GetPosition());
            if (!m_IsCharred)
                ShaderAnimationBehaviour.StaggerEffect(Object);
        }

        m_Mood?.OnHit(hit);
    }

    /// <inheritdoc cref="FigureShock.OnBlast"/>
    public void OnBlast(Vector3 way, float force, float delay) => m_Shock?.OnBlast(way, force, delay);

    /// <summary>Call it when a blow begins. Who fires at arm's length doesn't swing.</summary>
    public void DrawBack(Unit target)
    {
        if (m_Recoil != null)
            return;
        m_Strike.DrawBack(target.GetDrawnPosition() - Transform.Position - Shift);
        m_Leap?.Begin(target);
    }

    /// <inheritdoc cref="FigureStrike.Begin"/>
    public void Strike(Unit target, bool isBlow)
    {
        isBlow &= m_Recoil == null;
        Vector3 way = target.GetDrawnPosition() - Transform.Position - Shift;
        m_Strike.Begin(way, isBlow, isPerson: m_Balance != null);
        m_Leap?.OnHit();
        m_Shock?.OnStrike(way);
        m_Stance?.OnStrike();
        m_Recoil?.OnShot();
        if (!isBlow)
            m_Balance?.OnShot();
        m_Mood?.OnStrike();
    }

    /// <summary>Call it when the unit starts to land, with the time that this takes.</summary>
    public void Land(float seconds) => m_Spacing?.Land(seconds);

    /// <summary>Ends the pain on its face for good, once the battle is over.</summary>
    public void Calm()
    {
        m_Mood?.Clear();
        m_Mood = null;
    }

    /// <inheritdoc cref="FigureStance.Cheer"/>
    public void Cheer()
    {
        Calm();
        m_Stance?.Cheer();
        foreach (SkinnedRenderer model in m_Models)
            model.IsWhole = true;
    }

    protected override void AfterFrame()
    {
        m_Strike.Update();
        m_Leap?.Update();
        m_Mood?.Update();
        if (IsRiding && Transform.Parent is { } seat)
        {
            m_Shade?.Enabled = false;
            Shift = GetShift(seat);
            SetScale(seat.Object.GetAbove<FigureLook>()?.Scale ?? 1);
            m_Gaze?.Update(Turn, twist: 0);
            return;
        }

        UpdateShade();
        m_Spacing?.Update();
        m_Travel?.Update(Transform.Position + (m_Spacing?.Shift ?? Vector3.Zero));
        m_Stance?.Update(isStepping: m_Spacing?.IsStepping == true, travels: m_Travel?.Stands == false);
        m_Recoil?.Update();
        m_Facing?.Update();
        float twist = m_Facing?.Twist ?? 0;
        if (m_Unit?.GetAnimator()?.Enabled == true)
        {
            bool fights = m_Stance?.Stands == true && m_Facing?.HasTarget == true;
            m_Balance?.Update(fights);
            m_Shock?.Update(Turn, m_Stance?.Stands == true);
            m_Balance?.Straighten(m_Stance?.Stands == true && m_Shock?.IsDucking != true);
            m_Chest?.Update(twist, fights ? Turn + twist - m_Facing!.Aim : 0);
            m_Feet?.Update(m_Stance?.Stands == true, m_Strike.Shift, Turn, Scale, m_Balance?.Step ?? Vector3.Zero);
            m_Aim?.Update(
                (fights || m_Stance?.Aims == true) && m_Shock?.IsDucking != true, ViewerPose.GetHeading(Transform), Turn - (m_Facing?.Aim ?? 0), m_Recoil?.Kick ?? 0);
            m_Tripod?.Update(m_Stance?.Stands == true);
        }

        m_Rig?.Remember();
        m_Gaze?.Update(Turn, twist);
        m_Pennant?.Update(ViewerPose.GetHeading(Transform), Turn);
        Shift = CarrierShift + (m_Spacing?.SwayingShift ?? Vector3.Zero);
        SetScale(Scale + (GetWantedScale() - Scale) * Time.Ease(GROWTH_SHARE));
        m_Cutaway?.Update(m_Unit?.GetHealth().IsDead() == false);
    }

    /// <summary>Whoever jumps ashore is not yet in the ring, and would seem to be pasted on the ground without a shadow straight below.</summary>
    private void UpdateShade()
    {
        if (m_Shade == null || m_Unit == null || !BraskUtil.IsHuman(m_Unit))
            return;
        m_Shade.Enabled = !m_Unit.GetHealth().IsDead() && Transform.Position.Y > HeightManager.WATER_HEIGHT;
        m_Shade.Size = Height * ViewerPose.SHADE_SHARE * Remainder;
        m_Shade.Shift = Shift + Slide;
    }

    /// <summary>Members of a squad differ a little in build and bearing, and don't move in step.</summary>
    private void SetApart(Unit unit)
    {
        var bearing = new FigureBearing(unit.GetID());
        if (unit.GetData() is not SoldierData { m_Class: not SoldierClass.Hero })
        {
            unit.GetAnimator()?.Phase = bearing.Phase;
            return;
        }

        if (unit.GetAnimator() is { } animator)
            bearing.Apply(animator);
        m_IsOfMany = true;
        (m_OwnSize, m_Light, m_Twist) = (bearing.Size, bearing.Shade, bearing.Twist);
        foreach (SkinnedRenderer model in m_Models)
            model.DrawGirth = bearing.Girth;
    }

    private void Begin()
    {
        m_Models = Object.GetAllBelow<SkinnedRenderer>();
        m_Height = m_Models.Select(static model => model.Model?.Whole.Bounds.Size.Y ?? 0).DefaultIfEmpty().Max();
        m_Width = m_Models.Select(static model => model.Model?.Whole.Bounds.Size is { } size ? MathF.Max(size.X, size.Z) : 0).DefaultIfEmpty().Max();
        m_Breadth = m_Models.Select(static model => model.Model?.Whole.Bounds.Size is { } size ? MathF.Min(size.X, size.Z) : 0).DefaultIfEmpty().Max();
        SetScale(GetWantedScale());
    }

    private float GetWantedScale() => m_Size * m_OwnSize * (1 + m_Growth * FigureCrowd.GetGrowth());

    private void SetScale(float scale)
    {
        Scale = scale;
        Vector3 off = m_Strike.Shift + (m_Leap?.Shift ?? Vector3.Zero);
        m_WayOut = m_Feet != null && !IsRiding ? m_Spacing?.GetWayOut(off) ?? Vector3.Zero : Vector3.Zero;
        Vector3 shift = Shift + off + m_WayOut;

        // Water has to be drawn over the part of a figure that is below its surface, and a see-through building over who is behind it.
        bool isClear = Transform.Position.Y > HeightManager.WATER_HEIGHT + .1f && m_Cutaway?.IsNeeded != true;
        foreach (SkinnedRenderer model in m_Models)
        {
            model.IsClearOfSmoke = isClear;
            model.DrawScale = scale * Remainder;
            model.DrawShift = shift;
            model.DrawTurn = Turn;
        }
    }
}
