/*
 * Adds storing and removing of text values to a configuration repository.
 */
namespace Tallbrook.Framework.Core;

public interface IConfigWriter : IConfigRepo
{
    void Write(string key, string value, ConfigFlags flags);

    void Delete(string key);
}
