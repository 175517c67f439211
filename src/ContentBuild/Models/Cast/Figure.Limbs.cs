/*
 * Adds arms and legs to the shared mesh as tubes and squashed balls between given points. Body
 * comes here twice: first through Leg to RoundLeg, which opens the joints of hip and knee itself,
 * then, once the torso is built, through BothArms, which opens an arm's joint before it calls
 * RoundArm. IsForBattle picks between simple forms built here and close-up ones such as
 * CloseSleeve, Fist and WorkBoot. Shapes take on the scopes that are open when they are added, so
 * the order of scopes and shapes matters.
 */
using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Cast;

/// <content>Arms, hands, legs and boots, round and in one piece.</content>
internal sealed partial class Figure
{
    /// <summary>Takes back what a model's paint darkens below its head, as hands have the colour of the face.</summary>
    private const float HAND_LIGHT = 1.1f;

    private const int LIMB_SIDES = 12;

    // ------------------------------------------------------------------ arms

    private void RoundArm(Vector3 hand, int side)
    {
        mesh.Soften();
        if (!IsForBattle)
            mesh.Raise();
        Vector3 shoulder = Shoulder(side), elbow = GetElbow(hand, side), wrist = Vector3.Lerp(hand, elbow, .22f);
        // Only half of the difference in girth counts: at Girth 1.4, arms are 1.2 times as thick,
        // which is .0768.
        float thick = .064f * (.5f + .5f * Girth);
        Sleeve(shoulder, elbow, wrist, thick);
        if (Suit)
            ShoulderPad(shoulder, thick);
        else
            Seam(shoulder, elbow, thick);
        if (IsHero)
            Epaulette(shoulder, side);
        // Built before the scopes below, which last until the method ends: after them, it would
        // grow with the fist and take the hand's livery.
        Cuff(hand, elbow, thick);
        // Gloves that equal a skin tone exactly are a squad's bare hands and get its number: Brown
        // is at 2, so its livery is 42 * MARK. Other gloves, and those of heroes, give -1 and
        // livery 0.
        int tone = IsSquad ? Array.IndexOf(s_Tones, Gloves) : -1;
        using MeshBuilder.Scope size = Enlarge(hand);
        using MeshBuilder.Scope skin = IsForBattle ? mesh.Livery(tone < 0 ? 0 : HAND_LIVERY + tone * MARK) : Made(Gloves == Skin ? Fabric.Skin : Fabric.Leather);
        Mitten(hand, Vector3.Normalize(hand - elbow), side);
    }

    /// <summary>Gold on both shoulders, which is seen from above beside any head.</summary>
    private void Epaulette(Vector3 shoulder, int side)
    {
        using MeshBuilder.Scope essential = mesh.Essential();
        mesh.Pebble(shoulder + V(side * .035f, .065f, 0), V(.10f, .042f, .115f), Gold, 2.6f, 8, 4, Gold * 1.15f);
    }

    /// <summary>Fists and boots are larger in battles.</summary>
    private MeshBuilder.Scope Enlarge(Vector3 limb) => mesh.At(Move(-limb) * Size(Limb) * Move(limb));

    /// <summary>One piece from the shoulder to the wrist, which bends in a curve.</summary>
    private void Sleeve(Vector3 shoulder, Vector3 elbow, Vector3 wrist, float thick)
    {
        if (!IsForBattle)
        {
            CloseSleeve(shoulder, elbow, wrist, thick);
            return;
        }

        Vector3 top = Vector3.Normalize(shoulder - elbow), upper = Vector3.Lerp(shoulder, elbow, .70f), lower = Vector3.Lerp(elbow, wrist, .30f);
        // The middle of a curve from upper to lower that is pulled towards the elbow: they weigh a
        // quarter each and the elbow half, so the sleeve cuts the corner.
        Vector3 bend = (upper + lower + elbow * 2) / 4;
        // Narrower with a suit, where ShoulderPad, at least 1.22 times as thick as the arm, covers
        // this end.
        float wide = thick * (Suit ? 1.15f : 1.34f);
        mesh.Tube(Sleeves ?? Coat, LIMB_SIDES,
            (shoulder + top * wide * .92f, wide * .35f), (shoulder + top * wide * .62f, wide * .78f), (shoulder, wide),
            (Vector3.Lerp(shoulder, elbow, .40f), thick * 1.2f), (Vector3.Lerp(shoulder, elbow, .58f), thick * 1.22f), (upper, thick * 1.02f),
            (Vector3.Lerp(upper, bend, .55f), thick * 1.24f), (bend, thick * 1.04f), (Vector3.Lerp(bend, lower, .6f), thick * 1.24f),
            (lower, thick * 1.06f), (wrist, thick * 1.08f));
    }

    /// <summary>A raised seam around the upper arm.</summary>
    private void Seam(Vector3 shoulder, Vector3 elbow, float thick)
    {
        (Vector3, float) On(float share, float wide) => (Vector3.Lerp(shoulder, elbow, share), thick * wide);
        // Both ends have 1.1 times the thickness and vanish in the battle sleeve, which has about
        // 1.2 there; only the two rings between them stand out.
        mesh.Tube(Coat * .80f, LIMB_SIDES, On(.32f, 1.1f), On(.33f, 1.31f), On(.40f, 1.29f), On(.41f, 1.1f));
    }

    /// <summary>It turns with the arm, and is as broad in all directions, so that it fits raised ones.</summary>
    private void ShoulderPad(Vector3 shoulder, float thick) =>
        mesh.Pebble(shoulder + V(0, .004f, 0), V(1.36f, 1.22f, 1.46f) * thick, (Sleeves ?? Coat) * 1.08f, 2.9f, 14, 8, (Sleeves ?? Coat) * 1.2f);

    /// <summary>The end of a sleeve: turned up, or with a shirt below it.</summary>
    private void Cuff(Vector3 hand, Vector3 elbow, float thick)
    {
        // Counts from the hand, unlike the one in Seam: 0 is the hand and 1 the elbow. The sleeve
        // ends at .22.
        Vector3 On(float share) => Vector3.Lerp(hand, elbow, share);
        if (Suit)
        {
            mesh.Tube((Sleeves ?? Coat) * .82f, LIMB_SIDES, (On(.46f), thick * 1.08f), (On(.45f), thick * 1.22f), (On(.28f), thick * 1.24f),
                (On(.27f), thick));
            // Starts at .30, inside the jacket's cuff that ends at .27, so that no gap shows
            // between them.
            mesh.Tube(Paper, LIMB_SIDES, (On(.30f), thick), (On(.17f), thick * 1.06f), (On(.16f), thick * .8f));
            return;
        }

        using MeshBuilder.Scope trim = Trim(Fabric.Wool);
        mesh.Tube(Coat * 1.16f, LIMB_SIDES, (On(.50f), thick * 1.02f), (On(.48f), thick * 1.26f), (On(.24f), thick * 1.34f), (On(.22f), thick * 1.2f),
            (On(.24f), thick * .9f));
    }

    /// <summary>A fist without single fingers, and a thumb over it.</summary>
    /// <param name="reach">The direction of the forearm.</param>
    private void Mitten(Vector3 hand, Vector3 reach, int side)
    {
        // The row of knuckles lies along the held thing, less the part of it that points along the
        // forearm. The two must not be parallel, as nothing would be left to normalise.
        Vector3 held = TwoHanded ? LeftHand - RightHand : Vector3.UnitY, row = Vector3.Normalize(held - reach * Vector3.Dot(held, reach));
        // Points to the middle of the body: with row up and reach forwards, the cross product is
        // +x, which is inwards for the right hand at -x, and -side flips it for the left.
        Vector3 inner = Vector3.Cross(row, reach) * -side, colour = Gloves * HAND_LIGHT;
        Vector3 At(float x, float y, float z) => hand + inner * x + row * y + reach * z;
        // The same axes as in At, as a matrix for whole shapes. For the left hand it is a mirror
        // image, as only inner changes its sign.
        var frame = new Matrix4x4(inner.X, inner.Y, inner.Z, 0, row.X, row.Y, row.Z, 0, reach.X, reach.Y, reach.Z, 0, hand.X, hand.Y, hand.Z, 1);
        mesh.Tube(colour, LIMB_SIDES, (At(0, 0, -.085f), .040f), (At(0, 0, -.03f), .050f));
        if (!IsForBattle)
        {
            Fist(hand, Vector3.Normalize(held), reach, side, colour);
            return;
        }

        using (mesh.At(frame))
        {
            mesh.Pebble(V(-.006f, 0, .004f), V(.058f, .070f, .062f), colour, 2.5f, 12, 8);
            mesh.Pebble(V(.012f, -.006f, .034f), V(.058f, .062f, .046f), colour, 2.7f, 12, 8);
        }

        // The thumb lies outside the scope of the frame because At has already placed its points;
        // inside, they would be moved twice.
        mesh.Tube(colour * 1.03f, 8, (At(.030f, .030f, -.030f), .012f), (At(.040f, .038f, -.020f), .026f), (At(.056f, .046f, .018f), .027f),
            (At(.046f, .046f, .052f), .025f), (At(.026f, .040f, .070f), .021f), (At(.012f, .036f, .074f), .010f));
    }

    // ------------------------------------------------------------------ legs

    private void RoundLeg(Vector3 hip, Vector3 knee, Vector3 foot, int side)
    {
        using (mesh.Joint(Bones.Leg(side), hip))
        {
            if (IsForBattle)
                mesh.Tube(Trousers, LIMB_SIDES, (hip, .086f * Girth), (knee, .080f * Girth), (knee - V(0, .05f, 0), .06f * Girth));
            else
                UpperLeg(hip, knee);
            // The shin's joint is nested in the leg's, so it follows the hip. Scaling starts from
            // the ground below the foot, which keeps soles at height 0 while a squad's foot rises
            // from .07 to .0875.
            using (mesh.Joint(Bones.Shin(side), knee))
            using (Enlarge(V(foot.X, 0, foot.Z)))
            {
                Action<Vector3, Vector3> build = (Suit, IsForBattle) switch
                {
                    (true, true) => Shoe,
                    (true, false) => LacedShoe,
                    (false, true) => Boot,
                    _ => WorkBoot,
                };
                build(knee, foot);
            }
        }
    }

    /// <summary>Trousers that are tucked into a boot with a turned-down top.</summary>
    private void Boot(Vector3 knee, Vector3 foot)
    {
        // Boots don't get thinner than .072: at Girth .8 the product would be .059.
        float leg = MathF.Max(.072f, .074f * Girth);
        mesh.Tube(Trousers, LIMB_SIDES, (knee + V(0, .03f, 0), leg * .8f), (knee, leg * 1.09f), (Up(.11f), leg * 1.08f), (Up(.06f), leg * .9f));
        // Taken after the trousers, so that the gleam starts at the foot of the boot. Shaft and
        // top follow only after PaintLeather and stay dull.
        int from = mesh.Corners.Count;
        mesh.Pebble(foot + V(0, -.003f, .036f * Foothold), V(.080f * Foothold, .066f, .118f * Foothold), Boots * .95f, 2.5f, 16, 10, Boots * 1.2f);
        Gleams.PaintLeather(mesh, from, .13f);
        mesh.Tube(Boots * 1.05f, LIMB_SIDES, (foot, leg), (Up(.08f), leg * 1.08f));
        // Goes up on the outside and comes back down inside to .090, which gives the rim its
        // thickness.
        mesh.Tube(Boots * 1.4f, LIMB_SIDES, (Up(.050f), leg * 1.08f), (Up(.052f), leg * 1.26f), (Up(.098f), leg * 1.34f), (Up(.104f), leg * 1.16f),
            (Up(.090f), leg));
        Sole(foot, Boots * .5f);

        // Turns metres above the foot into a point on the slanting shin, so the knee must be
        // higher than the foot. With Tall at .16, they are at .305 and .07, and Up(.11) is 47 % of
        // the way.
        Vector3 Up(float height) => Vector3.Lerp(foot, knee, height / (knee.Y - foot.Y));
    }

    /// <summary>Pressed trousers that end above a polished shoe.</summary>
    private void Shoe(Vector3 knee, Vector3 foot)
    {
        // The ankle follows Foothold, which is at least 1, so thin legs still end in a full hem
        // above the shoe.
        float leg = .074f * Girth, ankle = .078f * Foothold;
        mesh.Tube(Trousers, LIMB_SIDES, (knee + V(0, .03f, 0), leg * .8f), (knee, leg * 1.02f), (foot + V(0, .065f, -.005f), ankle),
            (foot + V(0, .035f, -.005f), ankle * 1.04f), (foot + V(0, .033f, -.005f), ankle * .8f));
        int from = mesh.Corners.Count;
        mesh.Pebble(foot + V(0, -.010f, .050f * Foothold), V(.080f * Foothold, .056f, .130f * Foothold), Boots * 1.1f, 2.4f, 16, 10,
            Boots * 1.5f);
        Gleams.PaintLeather(mesh, from, .18f);
        Sole(foot, Boots * .6f);
    }

    private void Sole(Vector3 foot, Vector3 colour)
    {
        // Scaled before it is moved, or foot.X would shrink too. The height of the foot is left
        // out, as soles lie on the ground.
        using (mesh.At(Matrix4x4.CreateScale(.62f, 1, 1) * Move(foot.X, 0, foot.Z + .036f)))
            mesh.Drum(0, 0, 0, .132f, .030f, colour, 14, .006f);
    }
}
