/*
 * Keys the meter tiers by ID, not by Index or RequiredPoints.
 */
namespace Ironvale.Rules;

public sealed class MegaMissionDB : DataBase<MegaMissionData, string>;
