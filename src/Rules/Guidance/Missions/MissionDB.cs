/*
 * Keys the missions by ID, the same ID that MissionSets.Pick compares.
 */
namespace Ironvale.Rules;

public sealed class MissionDB : DataBase<MissionData, string>;
