using System.Net;
using System.Net.Sockets;

namespace Ironvale.Server;

/// <summary>Decides which addresses count as one client.</summary>
internal static class ClientAddress
{
    private const int IPV6_NETWORK_BYTES = 8;

    /// <summary>An IPv6 client chooses the second half of its address freely, so only the first counts.</summary>
    public static IPAddress Normalize(IPAddress? address)
    {
        address ??= IPAddress.None;
        if (address.IsIPv4MappedToIPv6)
            return address.MapToIPv4();
        if (address.AddressFamily != AddressFamily.InterNetworkV6 || IPAddress.IsLoopback(address))
            return address;
        byte[] bytes = address.GetAddressBytes();
        bytes.AsSpan(IPV6_NETWORK_BYTES).Clear();
        return new IPAddress(bytes);
    }

    /// <summary>The game with its embedded server, a benchmark, or a TLS proxy that speaks for many.</summary>
    public static bool IsThisComputer(IPAddress normalized) => normalized.Equals(IPAddress.Loopback) || normalized.Equals(IPAddress.IPv6Loopback);
}
