using Ironvale.Game;

namespace Ironvale.ContentBuild.Models.Cast;

/// <summary>
/// The joint names of all units. Clips find joints by these names and ignore those a model lacks, so one
/// walk serves all people. "L" and "R" are the figure's own left and right. All joints rest unrotated, except
/// <see cref="GUN"/>, whose +z runs along the barrel; muzzles point in the direction of the shot.
/// <code>
/// bn_motionRoot01 > bn_hit01    all units; hits shake bn_hit01, clips leave it alone
///   people     bn_hips01 > bn_legL01 > bn_shinL01, bn_legR01 > bn_shinR01, bn_cloth01 (skirts, tails)
///              bn_hips01 > bn_body01 > bn_head01, bn_back01, bn_scarf01
///                one two-handed item:     bn_body01 > bn_arms01 > bn_holdL01, bn_holdR01 > bn_gun01 > loc_muzzle01
///                one item per hand:       bn_body01 > bn_armL01 > bn_weaponL01, bn_armR01 > bn_weaponR01 > loc_muzzle01
///   vehicles   bn_hull01 > bn_turret01 > bn_barrel01 > loc_muzzle01, bn_seat01;  bn_wheel01 … from front to back
///   boats      as vehicles; bn_hull01 rocks with the waves
///   flyers     as vehicles; bn_rotor01 … rotate around their y axis
/// </code>
/// </summary>
internal static class Bones
{
    public const string HIPS = "bn_hips01", BODY = "bn_body01", HEAD = "bn_head01", BACK = "bn_back01";
    public const string CLOTH = "bn_cloth01", SCARF = "bn_scarf01", PENNANT = FigurePennant.JOINT;

    /// <summary>
    /// The moods of one face. Clips in which somebody cheers or suffers shrink the calm one into the head and enlarge another. Only the
    /// faces of battles can suffer.
    /// </summary>
    public const string CALM = ModelJoint.CALM, JOY = ModelJoint.JOY, HURT = ModelJoint.HURT;

    /// <summary>Both eyes, which all moods share. Clips flatten them when somebody blinks.</summary>
    public const string EYES = "bn_eyes01";

    /// <summary>What leads to a hand and would stay in the air when the hand lets go, so that clips shrink it.</summary>
    public const string HOSE = "bn_hose01";

    public const string ARMS = "bn_arms01", GUN = "bn_gun01", MUZZLE = "loc_muzzle01", SECOND_MUZZLE = "loc_muzzle02";

    /// <summary>Hangs on a muzzle, where its flashes and shots are seen.</summary>
    public const string MOUTH = "loc_mouth01";

    public const string HULL = "bn_hull01", TURRET = "bn_turret01", BARREL = "bn_barrel01", SEAT = "bn_seat01", SECOND_SEAT = "bn_seat02";

    public static string Arm(int side) => $"bn_arm{Side(side)}01";

    /// <summary>One arm of those who hold something with both hands, for when they let go with one.</summary>
    public static string Hold(int side) => $"bn_hold{Side(side)}01";

    public static string Weapon(int side) => $"bn_weapon{Side(side)}01";

    public static string Leg(int side) => $"bn_leg{Side(side)}01";

    public static string Shin(int side) => $"bn_shin{Side(side)}01";

    public static string Wheel(int number) => $"bn_wheel{number:00}";

    public static string Rotor(int number) => $"bn_rotor{number:00}";

    /// <summary>While it is built, a model faces the viewer, so its left hand is at +x.</summary>
    private static char Side(int side) => side > 0 ? 'L' : 'R';
}
