namespace Ironvale.Rules;

/// <summary>The banners that an alliance can choose from, numbered from 0.</summary>
public static class AllianceBanners
{
    public const int COUNT = 35;
}
