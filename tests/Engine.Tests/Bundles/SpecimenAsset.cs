/*
 * Holds test data whose Owner may point back to a template that uses it.
 */
namespace Ironvale.Engine.Tests;

internal sealed class SpecimenAsset : DataAsset
{
    public int Value;
    public Template? Owner;
    public int[] List = [];
}
