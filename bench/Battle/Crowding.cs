using System.Globalization;

namespace Ironvale.Bench.Battle;

/// <summary>How well the soldiers on the screen could be told apart, summed over many moments.</summary>
/// <param name="Figures">All that were seen, of which the next ones are parts.</param>
/// <param name="Standing">Not on their way.</param>
/// <param name="Covered">Hard to tell from one nearer to the viewer.</param>
/// <param name="CoveredStanding">The same of those who stand.</param>
/// <param name="Touched">Covered at least a little.</param>
/// <param name="Headless">People of whose head one nearer to the viewer covers a part.</param>
/// <param name="Cramped">People with a neighbour beside them and less than the wanted room between both.</param>
/// <param name="BySquad">Covered by a member of their squad; the next two by others of their side, and by enemies.</param>
/// <param name="ByFriend"/>
/// <param name="ByFoe"/>
/// <param name="Inside">Within a building.</param>
/// <param name="Pressed">Reaching into a building with a part of their body.</param>
/// <param name="OutOfReach">Striking at a building that is seen to be too far away.</param>
/// <param name="Behind">Hidden by a building.</param>
/// <param name="Onto">With a foot where a building is seen: they seem to stand in it or on its roof.</param>
/// <param name="Before">Hiding a building.</param>
/// <param name="PeopleInVehicles">Pairs of a person and the hull of a vehicle.</param>
/// <param name="VehiclesInVehicles">Pairs of hulls that overlap.</param>
/// <param name="Near">Pairs on the ground, of any kind, whose rings overlap.</param>
/// <param name="Coinciding">Those of them who are seen as one: less than half of that way is between them.</param>
/// <param name="BesideRing">Drawn beside the middle of its ring.</param>
/// <param name="InWater">Walkers on land that are drawn on the water.</param>
/// <param name="Leaps">Frames in which a figure that had landed was drawn much farther aside than before.</param>
/// <param name="Aside">Widths of their bodies between where figures are and where they are drawn, summed over all.</param>
/// <param name="Strayed">Drawn so far aside that they may seem to be elsewhere.</param>
/// <param name="Steps">Metres that those who stand were drawn aside.</param>
/// <param name="StandingSeconds">Seconds that they stood, summed over all.</param>
/// <param name="Own">The attacker's, of which the next ones are parts.</param>
/// <param name="OwnHidden">Figures that buildings hide, as the sum of their hidden fractions.</param>
/// <param name="OwnCovered">Hard to tell from one nearer to the viewer.</param>
/// <param name="OwnBehind">Those of whom buildings hide more than a third.</param>
/// <param name="OwnBehindStanding">Those of the latter who weren't on their way.</param>
/// <param name="InSquads">People of a squad that has others on the screen.</param>
/// <param name="Mixed">Those of them who are seen next to somebody of another squad.</param>
/// <param name="Drawn">Figures whose outlines were compared, of which the next ones are parts.</param>
/// <param name="Hidden">The sum of the fractions that others hid of them.</param>
/// <param name="Joined">Those whose contour meets another one.</param>
/// <param name="Merged">Those of whom others hid a part that one notices, and the next ones more than a quarter.</param>
/// <param name="Lost"/>
/// <param name="LostStanding">Those of the latter who were not on their way.</param>
/// <param name="ByLeaders">Those of whom others hid a part that one notices, and who are a leader or behind one.</param>
/// <param name="BelowFlyers">Those on the ground of whom a flyer hid a part that one notices.</param>
/// <param name="Unseen">The sum of the fractions of them that others or buildings hid.</param>
/// <param name="Missed">Those of whom others and buildings together hid more than a quarter.</param>
/// <param name="Struck">Buildings that people strike by hand, of which the next ones are parts.</param>
/// <param name="StruckHidden">The sum of the fractions that these people hid of them.</param>
/// <param name="StruckLost">Those of which they hid more than a third.</param>
/// <param name="Knotted">Pairs of a squad that strike the same target, one of whom covers a third of the other or more.</param>
/// <param name="Blows">People's blows by hand, of which the next ones are parts.</param>
/// <param name="Short">Those whose weapon is seen to end in the air before the target.</param>
/// <param name="Gap">Metres between weapon and target, summed over all blows.</param>
/// <param name="BlowsIntoOthers">Those struck from within the outline of a comrade.</param>
internal readonly record struct Crowding(
    int Figures, int Standing, int Covered, int CoveredStanding, int Touched, int Headless, int Cramped, int BySquad, int ByFriend, int ByFoe, int Inside, int Pressed,
    int OutOfReach, int Behind, int Onto, int Before, int PeopleInVehicles, int VehiclesInVehicles, int Near, int Coinciding, int BesideRing, int InWater,
    int Leaps, float Aside, int Strayed, float Steps, float StandingSeconds,
    int Own, float OwnHidden, int OwnCovered, int OwnBehind, int OwnBehindStanding, int InSquads, int Mixed,
    int Drawn, float Hidden, int Joined, int Merged, int Lost, int LostStanding, int ByLeaders, int BelowFlyers, float Unseen, int Missed,
    int Struck, float StruckHidden, int StruckLost, int Knotted, int Blows, int Short, float Gap, int BlowsIntoOthers)
{
    public static Crowding operator +(Crowding a, Crowding b) => new(
        a.Figures + b.Figures, a.Standing + b.Standing, a.Covered + b.Covered, a.CoveredStanding + b.CoveredStanding, a.Touched + b.Touched,
        a.Headless + b.Headless, a.Cramped + b.Cramped,
        a.BySquad + b.BySquad, a.ByFriend + b.ByFriend, a.ByFoe + b.ByFoe, a.Inside + b.Inside, a.Pressed + b.Pressed,
        a.OutOfReach + b.OutOfReach, a.Behind + b.Behind, a.Onto + b.Onto, a.Before + b.Before,
        a.PeopleInVehicles + b.PeopleInVehicles, a.VehiclesInVehicles + b.VehiclesInVehicles,
        a.Near + b.Near, a.Coinciding + b.Coinciding, a.BesideRing + b.BesideRing, a.InWater + b.InWater, a.Leaps + b.Leaps, a.Aside + b.Aside, a.Strayed + b.Strayed,
        a.Steps + b.Steps, a.StandingSeconds + b.StandingSeconds,
        a.Own + b.Own, a.OwnHidden + b.OwnHidden, a.OwnCovered + b.OwnCovered,
        a.OwnBehind + b.OwnBehind, a.OwnBehindStanding + b.OwnBehindStanding, a.InSquads + b.InSquads, a.Mixed + b.Mixed,
        a.Drawn + b.Drawn, a.Hidden + b.Hidden, a.Joined + b.Joined, a.Merged + b.Merged, a.Lost + b.Lost, a.LostStanding + b.LostStanding,
        a.ByLeaders + b.ByLeaders, a.BelowFlyers + b.BelowFlyers, a.Unseen + b.Unseen, a.Missed + b.Missed,
        a.Struck + b.Struck, a.StruckHidden + b.StruckHidden, a.StruckLost + b.StruckLost, a.Knotted + b.Knotted,
        a.Blows + b.Blows, a.Short + b.Short, a.Gap + b.Gap, a.BlowsIntoOthers + b.BlowsIntoOthers);

    public override string ToString() => string.Create(CultureInfo.InvariantCulture,
        $"{Figures} figures: {Share(Covered)} covered ({Share(BySquad)} by their squad, {Share(ByFriend)} by friends, {Share(ByFoe)} by enemies), "
        + $"{(float)CoveredStanding / Math.Max(Standing, 1):P1} of those who stand, {Share(Touched)} a little, "
        + $"{Share(Headless)} by their head, {Share(Cramped)} cramped, "
        + $"{Share(Inside)} in buildings, {Share(Pressed)} partly, {Share(Behind)} behind them, {Share(Onto)} seem to stand in or on them, {Share(Before)} before them, "
        + $"{Share(OutOfReach)} strike from too far away; "
        + $"{PeopleInVehicles} people and {VehiclesInVehicles} vehicles in vehicles, "
        + $"{Near} pairs nearer than their rings are wide, {Coinciding} of them by half, {BesideRing} beside their ring, {InWater} on the water, {Leaps} leaps; "
        + $"drawn {Aside / Math.Max(Figures, 1):F2} widths aside, {Share(Strayed)} too far; "
        + $"who stands shuffles {Steps / MathF.Max(StandingSeconds, 1):F2} m a second; "
        + $"of the {Own} own ones, buildings hide {OwnHidden / Math.Max(Own, 1):P1} and others {(float)OwnCovered / Math.Max(Own, 1):P1}, "
        + $"and buildings more than a third of {OwnBehind} ({OwnBehindStanding} while they stand); "
        + $"{(float)Mixed / Math.Max(InSquads, 1):P1} are next to another squad; "
        + $"outlines: {ShareDrawn(Hidden)} hidden, {ShareDrawn(Joined)} of them touch others, {ShareDrawn(Merged)} are notably covered, {ShareDrawn(ByLeaders)} as or by a leader, "
        + $"{ShareDrawn(Lost)} by more than a quarter ({ShareDrawn(LostStanding)} while they stand), {ShareDrawn(BelowFlyers)} by flyers, "
        + $"with buildings {ShareDrawn(Unseen)} hidden, {ShareDrawn(Missed)} by more than a quarter; "
        + $"strikers hide {StruckHidden / Math.Max(Struck, 1):P1} of their building, and more than a third of {(float)StruckLost / Math.Max(Struck, 1):P1}; "
        + $"{Knotted} pairs of a squad are knotted as they strike; "
        + $"of {Blows} blows by hand, {(float)Short / Math.Max(Blows, 1):P1} end in the air, {Gap / Math.Max(Blows, 1):F2} m short on average, "
        + $"and {(float)BlowsIntoOthers / Math.Max(Blows, 1):P1} are struck from within a comrade");

    private string ShareDrawn(float part) => (part / Math.Max(Drawn, 1)).ToString("P2", CultureInfo.InvariantCulture);

    private string Share(int part) => ((float)part / Math.Max(Figures, 1)).ToString("P1", CultureInfo.InvariantCulture);
}
