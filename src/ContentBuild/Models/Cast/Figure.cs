using Ironvale.Game;
using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Cast;

/// <summary>
/// The body shared by all people: big head, round belly, short legs, big hands and boots. It faces +z with its right hand at −x. Cards
/// differ in hat, back and weapon; the scopes below are the attachment points.
/// </summary>
internal sealed partial class Figure(MeshBuilder mesh)
{
    private const float HIP = .34f, SHOULDER = .62f, NECK = .72f, HEAD_HEIGHT = .91f;

    /// <summary>By how many metres the larger heads of battles sit higher.</summary>
    private const float BATTLE_NECK = .05f;

    /// <summary>From afar, head, hat and weapon tell a squad from the others, so the version for battles has larger ones.</summary>
    private const float BATTLE_HEAD = 1.4f, HERO_HEAD = 1.24f, BATTLE_WEAPON = 1.18f;

    /// <summary>The factor of the thickness there of poles, blades and long barrels, which would shrink to dotted lines. Heroes are larger.</summary>
    private const float BATTLE_POLE = 1.7f, HERO_POLE = 1.45f;

    /// <summary>The factor of what squads carry on their backs there. It tells their trade from behind.</summary>
    private const float BATTLE_BACK = 1.05f;

    /// <summary>Factors of the distance between the feet there, and of the size of boots and fists: large heads need a broad stand.</summary>
    private const float BATTLE_STANCE = 1.5f, BATTLE_LIMB = 1.25f, HERO_LIMB = 1.2f;

    private const float BATTLE_LEGS = .16f;

    /// <summary>The part of the way from the colour of a suit to white that its trousers have there.</summary>
    private const float PALE_TROUSERS = .45f;

    /// <summary>The red of a coat below which it is dark.</summary>
    private const float DARK_COAT = .5f;

    /// <summary>The part of a stout body's width that its feet have there too, or its trousers would hide them.</summary>
    private const float BATTLE_FEET = .65f;

    /// <summary>By how many metres the left foot of squads is ahead there, and the right one behind. Else legs are one column in profile.</summary>
    private const float BATTLE_STRIDE = .10f;

    /// <summary>By how many metres the shoulders are broader there, and how far the elbows are off the body.</summary>
    private const float BATTLE_SHOULDER = .03f, BATTLE_ELBOW = .12f;

    /// <summary>
    /// For those without a <see cref="Build"/>: the factor there of how much they differ from average girth, and the metres by which a thin one is
    /// taller for that.
    /// </summary>
    private const float BATTLE_BUILD = 1.15f, BATTLE_LENGTH = .28f;

    /// <summary>How far a belly that is twice as wide pushes the hands forwards there in metres, and outwards as a fraction.</summary>
    private const float BATTLE_REACH = .2f, BATTLE_SPREAD = .5f;

    /// <summary>By how many metres what needs both hands is held higher there. Seen from above, it would cover the legs.</summary>
    private const float BATTLE_GRIP = .09f;

    /// <summary>Below the waist, broad shoulders don't show. Above them, they slope to the neck over so many metres.</summary>
    private const float WAIST = .40f, SLOPE = .15f;

    /// <summary>By how many metres hats sit higher there, and how many degrees farther back.</summary>
    private const float BATTLE_HAT = .03f, BATTLE_TILT = 9;

    /// <summary>
    /// The livery of the one garment that has the colours of the card on the player's side, and is red on enemies. "sided" in Brask/Surface.glsl
    /// must be less, and none of its "materials" near: pages would show the grain of wood or metal on cloth.
    /// </summary>
    public const float SIDE_LIVERY = .9f;

    /// <summary>Marks collars, cuffs and belts, which are light on enemies: else hands and neck would sink into the coat.</summary>
    public const float TRIM_LIVERY = 242 * MARK;

    /// <summary>Marks trousers and boots, which are dark on enemies, so that one sees where the coat ends.</summary>
    public const float LEG_LIVERY = 49 * MARK;

    /// <summary>Marks heads, which keep their colours. What a figure holds casts no shadow there: it would look like a stain on the face.</summary>
    public const float HEAD_LIVERY = .1f;

    /// <summary>Marks hats. From above one sees little else, and bright ones would seem to be the player's, so they are dark on enemies.</summary>
    public const float HAT_LIVERY = 27 * MARK;

    /// <summary>Liveries from this on don't belong to heads.</summary>
    private const float BODY_LIVERY = .15f;

    /// <summary>
    /// Marks what differs between the members of a squad, as in Brask/Surface.glsl. To the liveries of skin, of jaws that may have a beard, and of
    /// bare hands, the number of the skin's tone is added.
    /// </summary>
    private const float SKIN_LIVERY = 28 * MARK, JAW_LIVERY = 32 * MARK, HAIR_LIVERY = 36 * MARK, HAND_LIVERY = 40 * MARK, MARK = 1f / byte.MaxValue;

    /// <summary>Marks what hands hold. A band in the colour of the side around poles and barrels would hide the people behind them.</summary>
    public const float TOOL_LIVERY = .05f;

    /// <summary>The direction of what one hand holds up that needs two, and of its upper side: away from the head, in profile.</summary>
    private static readonly Vector3 s_Raised = Vector3.Normalize(V(-.10f, 1, .04f)), s_RaisedTop = V(1, 0, -.35f);

    /// <summary>The outline of a jersey: radius and height.</summary>
    private static readonly (float Radius, float Y)[] s_Jersey =
        [(.12f, .30f), (.172f, .33f), (.196f, .40f), (.205f, .47f), (.200f, .54f), (.178f, .61f), (.135f, .67f), (.07f, .72f)];

    private const float DARK_SKIN = .5f, LIT_SKIN = 1.28f, PALER = .18f;

    private static readonly Vector3 s_Shade = new(.97f, .93f, .90f), s_HeroShade = new(.86f, .75f, .73f);

    /// <summary>In the order of those in Brask/Surface.glsl.</summary>
    private static readonly Vector3[] s_Tones = [Pale, Tan, Brown, Umber];

    private readonly Posture? m_Posture = Posture.Current;

    /// <summary>Less yellow in battles, whose sun would make it orange.</summary>
    public Vector3 Skin { get => IsSquad ? InBattle(field) : IsForBattle ? field * s_HeroShade : field; init; } = Tan;

    public Vector3 Coat { get; init; } = Sand;

    /// <summary>Those of dark suits are paler in battles: seen from above, a dark body of one colour would seem to sit.</summary>
    public Vector3 Trousers { get => IsSquad && Suit && Coat.X < DARK_COAT ? Mix(Coat, Paper, PALE_TROUSERS) : field; init; } = DarkOlive;

    public Vector3 Boots { get; init; } = Leather;

    public Vector3 Gloves { get; init; } = Leather;

    /// <summary>The arms of a shirt below a waistcoat; null for those of the coat.</summary>
    public Vector3? Sleeves { get; init; }

    /// <summary>Second colour of a striped jersey.</summary>
    public Vector3? Stripes { get; init; }

    /// <summary>1 is average, less is thin, more is stout.</summary>
    public float Girth { get => IsSquad ? Build?.Girth ?? 1 + (field - 1) * BATTLE_BUILD : field; init; } = 1;

    /// <summary>Extra length of the legs in metres. Seen from above, all legs look shorter.</summary>
    public float Tall
    {
        get => !IsForBattle ? field : BATTLE_LEGS + (IsSquad ? Build?.Tall ?? field + (1 - Girth) * BATTLE_LENGTH : field);
        init;
    }

    /// <summary>The body that replaces girth and height in battles; null for those who don't fight.</summary>
    public Build? Build { get; init; }

    /// <summary>Skarn: padded square shoulders, lapels and a tie.</summary>
    public bool Suit { get; init; }

    public Vector3 Tie { get; init; } = Crimson;

    public Vector3? Lips { get; init; }

    /// <summary>Both hands hold one thing and usually move as one.</summary>
    public bool TwoHanded { get; init; }

    public Vector3 RightHand { get => Reach(-1, m_Posture?.Right) ?? AroundBelly(field); init; } = V(-.19f, .45f, .19f);

    public Vector3 LeftHand { get => Reach(1, m_Posture?.Left) ?? AroundBelly(field); init; } = V(.10f, .53f, .30f);

    private float HeadSize => IsSquad ? BATTLE_HEAD * Shape.Head : IsForBattle ? HERO_HEAD : 1;

    /// <summary>What only squads in battles have.</summary>
    private Build Shape => IsSquad && Build != null ? Build : Build.Average;

    /// <summary>Leans the upper body forwards.</summary>
    private Matrix4x4 Stoop => Move(0, -HIP, 0) * TurnX(Shape.Stoop) * Move(0, HIP + Tall, 0);

    /// <summary>Whether battles show several of these, which are smaller than heroes.</summary>
    public bool IsSquad => mesh.Detail < .95f;

    /// <summary>Battles show squads and heroes from high above.</summary>
    public bool IsForBattle => mesh.Detail < 1;

    private bool IsHero => IsForBattle && !IsSquad;

    private float Stance => IsForBattle ? BATTLE_STANCE : 1;

    private float Stride => IsSquad ? BATTLE_STRIDE : 0;

    /// <summary>Factor of the width of ankles and of the size of feet in battles.</summary>
    private float Foothold => MathF.Max(float.Lerp(1, Girth, BATTLE_FEET), 1);

    private float Limb => IsSquad ? BATTLE_LIMB : IsForBattle ? HERO_LIMB : 1;

    // ------------------------------------------------------------------ attachment points

    /// <summary>The torso; the origin is on the ground below a figure of average height.</summary>
    public MeshBuilder.Scope Upper() => On(Bones.BODY);

    /// <summary>Origin in the middle of the head, which is a ball of 18 cm.</summary>
    public MeshBuilder.Scope Head() => OnHead(Matrix4x4.Identity);

    /// <summary>As <see cref="Head"/>, for hats, which must not hide the eyes.</summary>
    public MeshBuilder.Scope Hat(Fabric fabric = Fabric.Wool)
    {
        MeshBuilder.Scope scope = OnHead(IsForBattle ? TurnX(-BATTLE_TILT) * Move(0, BATTLE_HAT, 0) : Matrix4x4.Identity, fabric);
        HatPaint();
        return scope;
    }

    /// <summary>What else is worn on the head.</summary>
    public MeshBuilder.Scope HatPaint() => IsForBattle ? mesh.Livery(HAT_LIVERY) : mesh.At(Matrix4x4.Identity);

    /// <summary>Whether a corner with this livery belongs to a head.</summary>
    public static bool IsHead(float livery) => livery is > TOOL_LIVERY and < BODY_LIVERY;

    private MeshBuilder.Scope OnHead(Matrix4x4 place, Fabric fabric = Fabric.Wool)
    {
        (float lean, float neck) = IsForBattle ? (ViewerPose.HEAD_LEAN + Shape.Stoop, BATTLE_NECK) : (0, 0);
        MeshBuilder.Scope scope = On(Bones.HEAD, place * Size(HeadSize) * TurnX(-lean) * Move(0, HEAD_HEIGHT + neck, .02f));
        if (IsForBattle)
            mesh.Livery(HEAD_LIVERY);
        else
            Made(fabric, isHead: true);
        return scope;
    }

    /// <summary>Origin between the shoulder blades; what is built here bounces a little later than the body.</summary>
    public MeshBuilder.Scope Back() => Hang(Bones.BODY, Bones.BACK, Size(IsSquad ? BATTLE_BACK : 1) * Move(0, .54f, -.165f * Girth));

    /// <summary>Skirts and coat tails swing with the hips.</summary>
    public MeshBuilder.Scope Skirt() => Clothing(Hang(Bones.HIPS, Bones.CLOTH, Matrix4x4.Identity, V(0, .42f, 0)));

    /// <summary>For anything that trails from the neck.</summary>
    public MeshBuilder.Scope Scarf() => Clothing(Hang(Bones.BODY, Bones.SCARF, Matrix4x4.Identity, V(0, NECK, -.08f)));

    /// <summary>Origin under the middle of one boot.</summary>
    public MeshBuilder.Scope Foot(int side)
    {
        MeshBuilder.Scope scope = mesh.On(Bones.Shin(side));
        mesh.At(side * .095f * Girth * Stance, 0, Stride * side);
        return scope;
    }

    /// <summary>Origin in the right hand, +z towards the left hand: anything held with both. It grows only across, so that muzzles stay in place.</summary>
    /// <param name="isThin">See <see cref="BATTLE_POLE"/>.</param>
    public MeshBuilder.Scope Hands(bool isThin = false)
    {
        bool isRaised = m_Posture is { HoldsTogether: false };
        Vector3 forward = isRaised ? s_Raised : Vector3.Normalize(LeftHand - RightHand);
        Vector3 side = Vector3.Normalize(Vector3.Cross(isRaised ? s_RaisedTop : Vector3.UnitY, forward)), up = Vector3.Cross(forward, side);
        var turn = new Matrix4x4(side.X, side.Y, side.Z, 0, up.X, up.Y, up.Z, 0, forward.X, forward.Y, forward.Z, 0, RightHand.X, RightHand.Y, RightHand.Z, 1);
        MeshBuilder.Scope scope = Hang(Bones.Hold(-1), Bones.GUN, turn);
        float thickness = isThin ? BATTLE_POLE : BATTLE_WEAPON;
        if (IsSquad)
            mesh.At(Matrix4x4.CreateScale(thickness, thickness, 1));
        mesh.Livery(TOOL_LIVERY);
        return scope;
    }

    /// <summary>Origin in one hand, oriented like the held item.</summary>
    /// <param name="isThin">It is long and upright; see <see cref="BATTLE_POLE"/>.</param>
    public MeshBuilder.Scope InRight(float pitch = 0, float yaw = 0, float roll = 0, bool isThin = false) =>
        InHand(-1, RightHand, pitch, yaw, roll, isThin);

    /// <inheritdoc cref="InRight"/>
    public MeshBuilder.Scope InLeft(float pitch = 0, float yaw = 0, float roll = 0, bool isThin = false) =>
        InHand(1, LeftHand, pitch, yaw, roll, isThin);

    private MeshBuilder.Scope InHand(int side, Vector3 hand, float pitch, float yaw, float roll, bool isThin)
    {
        MeshBuilder.Scope scope = Hang(Bones.Arm(side), Bones.Weapon(side), Move(hand));
        if (side > 0 && m_Posture?.LeftGrip is { } grip)
            (pitch, yaw, roll) = (grip.X, grip.Y, grip.Z);
        mesh.At(TurnZ(roll) * TurnX(pitch) * TurnY(yaw));
        float thickness = IsSquad ? BATTLE_POLE : HERO_POLE;
        if (isThin && IsForBattle)
            mesh.At(Matrix4x4.CreateScale(thickness, 1, thickness));
        mesh.Livery(TOOL_LIVERY);
        return scope;
    }

    /// <summary>A hose or rope from the back to the right hand.</summary>
    /// <param name="way">Its corners. What follows the second one belongs to <see cref="Bones.HOSE"/>.</param>
    public void Hose(float radius, Vector3 colour, params ReadOnlySpan<Vector3> way)
    {
        using (Upper())
            mesh.Rod(way[0], way[1], radius, colour, 6);
        using (Hang(Bones.BODY, Bones.HOSE, Matrix4x4.Identity, way[1]))
            mesh.Pipe(radius, colour, way[1..]);
    }

    /// <summary>The muzzle of a melee fighter: ahead of the chest, where its blows land.</summary>
    public void StrikePoint()
    {
        using (Upper())
            mesh.Locator(Bones.MUZZLE, V(0, .62f, .95f));
    }

    /// <summary>Hair, which has another colour on each member of a squad.</summary>
    public MeshBuilder.Scope HairPaint() => IsForBattle ? mesh.Livery(IsSquad ? HAIR_LIVERY : HEAD_LIVERY) : Made(Fabric.Hair, isHead: true);

    /// <summary>Marks what the following parts are made of, which only close-ups show.</summary>
    public MeshBuilder.Scope Made(Fabric fabric, bool isHead = false) =>
        IsForBattle ? mesh.At(Matrix4x4.Identity) : mesh.Livery(Fabrics.GetLivery(fabric, isHead));

    /// <summary>See <see cref="TRIM_LIVERY"/>. Striped jerseys are light enough.</summary>
    private MeshBuilder.Scope Trim(Fabric fabric) => IsForBattle && Stripes == null ? mesh.Livery(TRIM_LIVERY) : Made(fabric);

    private MeshBuilder.Scope Clothing(MeshBuilder.Scope place)
    {
        Made(Fabric.Cloth);
        return place;
    }

    private MeshBuilder.Scope SkinPaint(bool isJaw = false)
    {
        if (!IsForBattle)
            return Made(Fabric.Skin, isHead: true);
        int tone = IsSquad ? Array.FindIndex(s_Tones, known => InBattle(known) == Skin) : -1;
        return mesh.Livery(tone < 0 ? HEAD_LIVERY : (isJaw ? JAW_LIVERY : SKIN_LIVERY) + tone * MARK);
    }

    /// <summary>Of squads. Dark skin is lighter there, or it would hide eyes and mouths.</summary>
    private static Vector3 InBattle(Vector3 skin)
    {
        var grey = new Vector3(Vector3.Dot(skin, new Vector3(.30f, .59f, .11f)));
        return Mix(skin, grey, PALER) * s_Shade * (skin.X < DARK_SKIN ? LIT_SKIN : 1);
    }

    /// <summary>Continues building on a joint, in the space of <see cref="Upper"/>.</summary>
    public MeshBuilder.Scope On(string joint) => On(joint, Matrix4x4.Identity);

    /// <summary>Disposing the joint's scope also ends the transform set inside it.</summary>
    private MeshBuilder.Scope On(string joint, Matrix4x4 place)
    {
        MeshBuilder.Scope scope = mesh.On(joint);
        mesh.At(place * (joint == Bones.HIPS ? Move(0, Tall, 0) : Stoop));
        return scope;
    }

    private MeshBuilder.Scope Hang(string parent, string joint, Matrix4x4 place, Vector3 pivot = default)
    {
        MeshBuilder.Scope scope = On(parent, place);
        mesh.Joint(joint, pivot);
        return scope;
    }

    // ------------------------------------------------------------------ body

    public Figure Body()
    {
        using (mesh.Joint(Bones.HIPS, V(0, HIP + Tall, 0)))
        {
            foreach (int side in BothSides)
                Leg(side);

            int torso = mesh.Corners.Count;
            using (Made(Suit ? Fabric.Cloth : Fabric.Wool))
            using (mesh.At(Stoop))
            using (mesh.Joint(Bones.BODY, V(0, HIP, 0)))
            {
                Tailoring();
                Broaden(torso);

                using (Made(Fabric.Skin))
                    mesh.Drum(0, .69f, .01f, .07f, .08f, Skin * .92f, 8, 0);
                mesh.Locator(Bones.HEAD, V(0, NECK, 0));
                Arms();
                if (m_Posture?.Towel == TowelUse.Flag)
                    TowelFlag();
            }

            if (IsForBattle)
                MarkCoat(torso);
        }

        return this;
    }

    /// <summary>Gives what was built from a corner on the breadth of the shoulders at its upper end.</summary>
    private void Broaden(int from)
    {
        for (int i = from; i < mesh.Corners.Count; i++)
        {
            Vector3 place = mesh.Corners[i].Position;
            float above = place.Y - Tall - SHOULDER, share = Math.Clamp(1 - (above > 0 ? above / SLOPE : -above / (SHOULDER - WAIST)), 0, 1);
            mesh.Corners[i] = mesh.Corners[i] with { Position = place * V(float.Lerp(1, Shape.Shoulders, share), 1, 1) };
        }
    }

    private void Leg(int side)
    {
        float x = side * .088f * Girth;
        Vector3 hip = V(x, HIP + .04f + Tall, 0), foot = V(x * 1.08f * Stance, .07f, Stride * side), knee = (hip + foot) / 2 + V(0, 0, .02f);
        using (IsForBattle ? mesh.Livery(LEG_LIVERY) : Made(Fabric.Cloth))
            RoundLeg(hip, knee, foot, side);
    }

    /// <summary>Shirt and tie, drawn as a wedge that widens upwards.</summary>
    private void ShirtFront()
    {
        Strip([(.45f, .01f, .130f), (.62f, .060f, .135f), (.69f, .075f, .112f)], Paper);
        Strip([(.45f, .004f, .146f), (.49f, .028f, .149f), (.62f, .020f, .152f), (.68f, .024f, .130f)], Tie);

        void Strip((float Y, float Half, float Z)[] rows, Vector3 colour) => mesh.Loft([.. rows.Select(row => (Vector3[])
        [
            V(-row.Half, row.Y, (row.Z - .035f) * Girth), V(-row.Half, row.Y, row.Z * Girth), V(row.Half, row.Y, row.Z * Girth),
            V(row.Half, row.Y, (row.Z - .035f) * Girth),
        ])], colour);
    }

    private void Arms()
    {
        if (!TwoHanded)
        {
            BothArms(Bones.Arm);
            return;
        }

        using (mesh.Joint(Bones.ARMS, V(0, SHOULDER, 0)))
            BothArms(Bones.Hold);
    }

    private void BothArms(Func<int, string> joint)
    {
        foreach (int side in BothSides)
        {
            using (mesh.Joint(joint(side), Shoulder(side)))
                RoundArm(side < 0 ? RightHand : LeftHand, side);
        }
    }

    private Vector3 Shoulder(int side) =>
        V(side * ((Suit ? .205f : .185f) * Girth + (IsForBattle ? BATTLE_SHOULDER : 0)) * Shape.Shoulders, SHOULDER, 0);

    private Vector3? Reach(int side, Vector3? way) => way is { } from ? Shoulder(side) + from * V(side, 1, 1) : null;

    private Vector3 AroundBelly(Vector3 hand) => !IsSquad ? hand
        : hand * V(1 + (Girth - 1) * BATTLE_SPREAD, 1, 1) + V(0, TwoHanded ? BATTLE_GRIP : 0, MathF.Max(Girth - 1, 0) * BATTLE_REACH);

    private Vector3 GetElbow(Vector3 hand, int side) => (Shoulder(side) + hand) / 2 + V(side * (IsSquad ? BATTLE_ELBOW : .085f), -.075f, -.035f);
}
